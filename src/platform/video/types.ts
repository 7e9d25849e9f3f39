import type { ReactNode } from 'react';

/** "readyToPlay" once the first frame is visible. */
export type VideoStatus = 'loading' | 'readyToPlay' | 'error';

type SilentVideoProps = {
  /** An imported asset. Must not change: render another video with a `key` instead. */
  source: number;
  /** Width and height. The clip is scaled to fit. */
  size: number;
  paused: boolean;
  onStatus(status: VideoStatus): void;
  accessibilityLabel: string;
  testID?: string;
};

/** A muted video that loops, without controls, fullscreen or picture-in-picture. */
export type SilentVideoView = (props: SilentVideoProps) => ReactNode;

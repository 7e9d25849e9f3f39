import type { ReactNode } from 'react';

/** "readyToPlay" is as soon as there is something to see. */
export type VideoStatus = 'loading' | 'readyToPlay' | 'error';

type SilentVideoProps = {
  /** A clip of the application, as it is imported. Another one needs a video of its own. */
  source: number;
  /** The side of its square, in which the whole clip is seen. */
  size: number;
  paused: boolean;
  onStatus(status: VideoStatus): void;
  accessibilityLabel: string;
  testID?: string;
};

/** A moving picture: it begins again at its end, has no sound, no controls and no other window. */
export type SilentVideoView = (props: SilentVideoProps) => ReactNode;

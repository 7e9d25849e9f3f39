import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { SilentVideo } from '@/platform/video';
import type { VideoStatus } from '@/platform/video/types';
import { Stack, space, Txt } from '@/ui';
import { PictureFrame } from './picture-frame';

type DemoClipProps = {
  source: number;
  paused: boolean;
  size: number;
  accessibilityLabel: string;
  /** Replaces a clip that can't be played. */
  fallback: ReactNode;
  /** Covers the clip until it can be played. */
  poster: ReactNode;
};

/** A looping clip of a step. Its state belongs to one source, so it needs a `key` per clip. */
export function DemoClip({ fallback, poster, ...clip }: DemoClipProps) {
  const { exerciseMedia } = he;
  const [status, setStatus] = useState<VideoStatus>('loading');
  if (status === 'error') {
    return (
      <Stack gap={space.sm}>
        {fallback}
        <Txt variant="caption" tone="muted" align="center">
          {exerciseMedia.videoUnavailable}
        </Txt>
      </Stack>
    );
  }
  return (
    <PictureFrame size={clip.size}>
      <SilentVideo {...clip} onStatus={setStatus} testID="exercise-demo-video" />
      {status === 'readyToPlay' ? null : (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          {poster}
        </View>
      )}
    </PictureFrame>
  );
}

import { useEffect, useRef } from 'react';
import type { SilentVideoView } from './types';

export const SilentVideo: SilentVideoView = (props) => {
  const { source, size, paused, onStatus, accessibilityLabel, testID } = props;
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    if (paused) video.current?.pause();
    // Rejects if it is paused before it begins; `onError` reports a clip that can't be played.
    else video.current?.play().catch(() => undefined);
  }, [paused]);
  return (
    <video
      ref={video}
      // In a browser an imported asset is its URL.
      src={String(source)}
      aria-label={accessibilityLabel}
      data-testid={testID}
      loop
      muted
      playsInline
      disablePictureInPicture
      disableRemotePlayback
      preload="auto"
      onLoadedData={() => onStatus('readyToPlay')}
      onError={() => onStatus('error')}
      style={{ display: 'block', width: size, height: size, objectFit: 'contain' }}
    />
  );
};

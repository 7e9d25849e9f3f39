import { useVideoPlayer, type VideoPlayerStatus, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import type { SilentVideoView, VideoStatus } from './types';

const nameOf = (status: VideoPlayerStatus): VideoStatus =>
  status === 'readyToPlay' || status === 'error' ? status : 'loading';

export const SilentVideo: SilentVideoView = (props) => {
  const { source, size, paused, onStatus, accessibilityLabel, testID } = props;
  const player = useVideoPlayer(source, (made) => {
    made.loop = true;
    made.muted = true;
    made.staysActiveInBackground = false;
    made.audioMixingMode = 'mixWithOthers';
    made.allowsExternalPlayback = false;
    // Whether the screen may go dark is not for a picture to say.
    made.keepScreenOnWhilePlaying = false;
  });
  const tell = useEffectEvent((status: VideoPlayerStatus) => onStatus(nameOf(status)));
  useEffect(() => {
    tell(player.status);
    const subscription = player.addListener('statusChange', ({ status }) => tell(status));
    return () => subscription.remove();
  }, [player]);
  useEffect(() => {
    if (paused) player.pause();
    else player.play();
  }, [player, paused]);
  return (
    <VideoView
      player={player}
      // The other kind of surface has no round corners, and trails behind a page that scrolls.
      surfaceType="textureView"
      contentFit="contain"
      nativeControls={false}
      fullscreenOptions={{ enable: false }}
      allowsPictureInPicture={false}
      startsPictureInPictureAutomatically={false}
      accessible
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={{ width: size, height: size }}
    />
  );
};

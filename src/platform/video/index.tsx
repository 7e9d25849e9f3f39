/*
 * Plays a looping, muted clip that leaves other applications' sound alone. The player is created
 * once for the source; one effect then reports its status, and another keeps it playing or paused
 * as the props demand.
 */
import { useVideoPlayer, type VideoPlayerStatus, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import type { SilentVideoView, VideoStatus } from './types';

/**
 * The player's "idle" and "loading" both count as loading.
 */
const nameOf = (status: VideoPlayerStatus): VideoStatus =>
  status === 'readyToPlay' || status === 'error' ? status : 'loading';

export const SilentVideo: SilentVideoView = (props) => {
  const { source, size, paused, onStatus, accessibilityLabel, testID } = props;
  const player = useVideoPlayer(source, (created) => {
    created.loop = true;
    created.muted = true;
    created.staysActiveInBackground = false;
    created.audioMixingMode = 'mixWithOthers';
    created.allowsExternalPlayback = false;
    // The workout screen decides about that.
    created.keepScreenOnWhilePlaying = false;
  });
  // Calls the latest `onStatus` without being a dependency, so a new callback on each render does
  // not renew the subscription.
  const reportStatus = useEffectEvent((status: VideoPlayerStatus) => onStatus(nameOf(status)));
  useEffect(() => {
    // The listener hears only later changes, so the status the player already has is reported
    // first.
    reportStatus(player.status);
    const subscription = player.addListener('statusChange', ({ status }) => reportStatus(status));
    return () => subscription.remove();
  }, [player]);
  // Runs after the first render too, which is what starts the clip; setting up the player does
  // not.
  useEffect(() => {
    if (paused) player.pause();
    else player.play();
  }, [player, paused]);
  return (
    <VideoView
      player={player}
      // A SurfaceView would ignore rounded corners, and lag behind while the page scrolls.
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

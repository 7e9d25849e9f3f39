import { he } from '@/i18n/he';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Button, Stack, space, Txt } from '@/ui';
import { playNightAudio } from './night-playback';

/** What to play: a part of a file, or all of it. */
export type Passage = { uri: string; offsetSeconds?: number; longestSeconds?: number };

export const playPassage = (sound: SoundPlayer, name: string, { uri, ...part }: Passage) =>
  sound.toggle(name, (onEnd) => playNightAudio(uri, { ...part, onEnd }));

type PlayButtonProps = {
  sound: SoundPlayer;
  /** Identifies this button among all that share `sound`. */
  name: string;
  label: string;
  accessibilityLabel?: string;
  passage: Passage;
};

/** Starts and stops playback. */
export function PlayButton({ sound, name, label, accessibilityLabel, passage }: PlayButtonProps) {
  const { recordingStop } = he.sleep;
  const isPlaying = sound.playing === name;
  return (
    <Stack gap={space.xs}>
      <Button
        variant="secondary"
        label={isPlaying ? recordingStop : label}
        accessibilityLabel={isPlaying ? undefined : accessibilityLabel}
        onPress={() => playPassage(sound, name, passage)}
      />
      {sound.failed === name ? <PlaybackFailure /> : null}
    </Stack>
  );
}

export function PlaybackFailure() {
  return (
    <Txt variant="caption" tone="danger" aria-live="polite">
      {he.sleep.recordingUnavailable}
    </Txt>
  );
}

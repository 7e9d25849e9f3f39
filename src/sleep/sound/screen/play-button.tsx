import { he } from '@/i18n/he';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Button, Stack, space, Txt } from '@/ui';
import { playNightAudio } from './night-playback';

/** A part of a recording, or a whole file. */
export type Passage = { uri: string; offsetSeconds?: number; longestSeconds?: number };

export const playPassage = (sound: SoundPlayer, name: string, { uri, ...part }: Passage) =>
  sound.toggle(name, (onEnd) => playNightAudio(uri, { ...part, onEnd }));

type PlayButtonProps = {
  sound: SoundPlayer;
  /** Tells what plays from everything else on the screen. */
  name: string;
  label: string;
  accessibilityLabel?: string;
  passage: Passage;
};

/** Plays it, or stops it while it plays. */
export function PlayButton({ sound, name, label, accessibilityLabel, passage }: PlayButtonProps) {
  const { recordingStop, recordingUnavailable } = he.sleep;
  const isPlaying = sound.playing === name;
  return (
    <Stack gap={space.xs}>
      <Button
        variant="secondary"
        label={isPlaying ? recordingStop : label}
        accessibilityLabel={isPlaying ? undefined : accessibilityLabel}
        onPress={() => playPassage(sound, name, passage)}
      />
      {sound.failed === name ? (
        <Txt variant="caption" tone="danger" aria-live="polite">
          {recordingUnavailable}
        </Txt>
      ) : null}
    </Stack>
  );
}

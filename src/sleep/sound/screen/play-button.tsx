/*
 * Connects a passage of night audio to the shared sound player. Each playback is toggled under a
 * name, and the button whose name equals `sound.playing` shows the stop label.
 */
import { he } from '@/i18n/he';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Button } from '@/ui';
import { type Passage, playNightAudio } from './night-playback';

export const playPassage = (sound: SoundPlayer, name: string, passage: Passage) =>
  sound.toggle(name, (onEnd) => playNightAudio(passage, onEnd));

type PlayButtonProps = {
  sound: SoundPlayer;
  /** Identifies this button among all that share `sound`. */
  name: string;
  label: string;
  /**
   * Used only while this button isn't playing, so that it can't contradict the stop label.
   */
  accessibilityLabel?: string;
  passage: Passage;
};

/** Starts and stops playback. */
export function PlayButton({ sound, name, label, accessibilityLabel, passage }: PlayButtonProps) {
  const isPlaying = sound.playing === name;
  return (
    <Button
      variant="secondary"
      label={isPlaying ? he.sleep.recordingStop : label}
      accessibilityLabel={isPlaying ? undefined : accessibilityLabel}
      onPress={() => playPassage(sound, name, passage)}
    />
  );
}

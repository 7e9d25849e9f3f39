/*
 * Plays a minute of a night's recordings from a clock time that the user types. The text is
 * formatted on each change and looked up when submitted or when the button is pressed. A time that
 * is found goes to the shared player, and one that isn't shows a message until the next edit.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { useFormatClock } from '@/screen/use-format-clock';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import { Button, Row, Stack, space, TextField, Txt, useTheme } from '@/ui';
import { formatClockInput } from './passages';
import { playPassage } from './play-button';
import { recordingAtClock } from './recording-position';

const PLAYED_SECONDS = 60;

type PlayFromTimeProps = {
  recordings: readonly SleepRecordingRow[];
  /** Clock time at which the first recording begins. */
  begin: string;
  sound: SoundPlayer;
};

/** Plays the recording from a clock time that is typed in. */
export function PlayFromTime({ recordings, begin, sound }: PlayFromTimeProps) {
  const { sleep } = he;
  const { textScale } = useTheme();
  const clock = useFormatClock();
  // `begin` is just the initial value: a later change of the prop doesn't reset the field unless
  // the component is mounted anew.
  const [time, setTime] = useState(begin);
  const [isOutside, setOutside] = useState(false);
  // The time is part of the name, so after an edit the button offers to play again: "clock-03:12"
  // may still be playing while the button stands for "clock-04:00".
  const name = `clock-${time}`;

  const play = () => {
    const found = recordingAtClock(recordings, time, clock);
    // Set on success too, which removes the message of an earlier failed attempt.
    setOutside(found === null);
    // Unfinished input such as "03:1" also ends here, since the lookup accepts only "HH:MM". The
    // player isn't touched, so a sound that is playing goes on.
    if (!found) return undefined;
    const { recording, offsetSeconds } = found;
    return playPassage(sound, name, {
      uri: recording.uri,
      part: { offsetSeconds, seconds: PLAYED_SECONDS },
    });
  };
  return (
    <Stack gap={space.sm}>
      <Txt variant="caption" tone="muted">
        {sleep.recordingSeekLabel}
      </Txt>
      <Row wrap>
        <TextField
          label={sleep.recordingSeekLabel}
          keyboardType="numeric"
          value={time}
          placeholder={begin}
          selectTextOnFocus
          onChangeText={(text) => {
            setTime(formatClockInput(text));
            setOutside(false);
          }}
          onSubmitEditing={play}
          style={[styles.field, { minWidth: 100 * textScale }]}
        />
        <View style={styles.button}>
          <Button
            variant="secondary"
            label={sound.playing === name ? sleep.recordingStop : sleep.recordingPlayFromTime}
            onPress={play}
          />
        </View>
      </Row>
      {isOutside ? (
        <Txt variant="caption" tone="danger" aria-live="polite">
          {sleep.recordingSeekInvalid}
        </Txt>
      ) : null}
    </Stack>
  );
}

const styles = StyleSheet.create({
  field: { width: 100, textAlign: 'center', writingDirection: 'ltr' },
  button: { flexGrow: 1, flexBasis: 160 },
});

/*
 * Lists the sounds heard in a night, starting with a selection and extending to the full list on
 * request. Each row gets its passage from the sound's clip or from the recordings, and is played
 * through the shared player under the sound's id. How many are shown is the only state kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useFormatClock } from '@/screen/use-format-clock';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import { Button, Divider, Row, Stack, space, Txt } from '@/ui';
import { MAX_HIGHLIGHTS, selectNightHighlights } from './highlights';
import { passageOf } from './passages';
import { PlayButton } from './play-button';

/**
 * Rows added by each press of the button for more.
 */
const PAGE_SIZE = 20;

type SoundListProps = {
  sounds: readonly NightSoundRow[];
  recordings: readonly SleepRecordingRow[];
  sound: SoundPlayer;
};

/** Shows the highlights first, and then all sounds in order, page by page. */
export function SoundList({ sounds, recordings, sound }: SoundListProps) {
  const { sleep } = he;
  const clock = useFormatClock();
  // Also serves as the mode: as long as it has its initial value, the highlights are shown.
  const [limit, setLimit] = useState(MAX_HIGHLIGHTS);
  // The first press raises the limit by 20, which replaces the selection with the sounds from the
  // start of `sounds`. The highlights may then move or drop out until further pages reach them.
  // The button for more disappears once nothing is left to add.
  const listed = limit === MAX_HIGHLIGHTS ? selectNightHighlights(sounds) : sounds.slice(0, limit);
  // A kind that is missing here is labelled as a noise.
  const names: Record<string, string> = { snore: sleep.soundSnore, speech: sleep.soundSpeech };
  return (
    <Stack>
      {listed.map((heard, index) => {
        // Null if the sound has neither a clip nor a recording around its start. The row then
        // stays, without a button.
        const passage = passageOf(heard, recordings);
        const time = clock(heard.startAt);
        const name = names[heard.kind] ?? sleep.soundNoise;
        return (
          <Stack key={heard.id}>
            {index > 0 ? <Divider /> : null}
            <Row wrap justify="space-between" style={styles.sound}>
              <Txt style={styles.name}>{`${name} ${ltr(time)}`}</Txt>
              {passage ? (
                <View style={styles.play}>
                  <PlayButton
                    sound={sound}
                    name={heard.id}
                    label={sleep.recordingPlayMoment}
                    accessibilityLabel={`${sleep.recordingPlayMoment}, ${name} ${time}`}
                    passage={passage}
                  />
                </View>
              ) : null}
            </Row>
          </Stack>
        );
      })}
      {sounds.length > listed.length ? (
        <Button
          variant="ghost"
          label={sleep.moreSoundEvents}
          onPress={() => setLimit((count) => count + PAGE_SIZE)}
        />
      ) : null}
    </Stack>
  );
}

const styles = StyleSheet.create({
  sound: { minHeight: 48, gap: space.md, alignContent: 'center' },
  name: { flexShrink: 1 },
  play: { flexBasis: 110 },
});

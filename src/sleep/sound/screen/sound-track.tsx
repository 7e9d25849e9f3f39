/*
 * Draws the night as a band, with bars where it was recorded and marks that play snores. Bars are
 * positions in percent of `span`, computed here, while marks arrive with their percentage from
 * `snoreTimelineMarks`. Pressing a mark finds its passage in the same way as the sound list does
 * and hands it to the shared player.
 */
import { StyleSheet, View } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useFormatClock } from '@/screen/use-format-clock';
import type { Span } from '@/sleep/report/night-facts';
import type { ShownNight } from '@/sleep/screen/read-shown-night';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Pressable, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { snoreTimelineMarks } from './highlights';
import { passageOf } from './passages';
import { playPassage } from './play-button';

/** Keeps the last mark inside the band. */
const LAST_PERCENT = 98;

type SoundTrackProps = {
  shown: Pick<ShownNight, 'sounds' | 'recordings'>;
  span: Span;
  sound: SoundPlayer;
};

/** A timeline of the night with its recordings, and a mark to play for each group of snores. */
export function SoundTrack({ shown, span, sound }: SoundTrackProps) {
  const { soundSnore } = he.sleep;
  const { colors } = useTheme();
  const clock = useFormatClock();
  const { startedAt, endedAt } = span;
  // Limited to the band: in a span from 22:00 to 06:00, midnight is at 2 / 8 = 25%, and 21:00
  // would be at -12.5% but becomes 0.
  const percentAt = (instant: string) => {
    const share = (Date.parse(instant) - startedAt) / (endedAt - startedAt);
    return Math.min(100, Math.max(0, share * 100));
  };
  // A recording that lies wholly before or after the span has both ends moved to the same edge, so
  // the filter drops it.
  const bars = shown.recordings
    .map(({ id, startedAt: from, endedAt: to }) => ({
      id,
      start: percentAt(from),
      end: percentAt(to),
    }))
    .filter(({ start, end }) => end > start);
  // A span that is empty or reversed gets no marks.
  const marks =
    endedAt > startedAt
      ? snoreTimelineMarks(
          shown.sounds,
          new Date(startedAt).toISOString(),
          new Date(endedAt).toISOString(),
        )
      : [];
  if (bars.length === 0 && marks.length === 0) return null;
  return (
    <Stack gap={space.xs}>
      <View style={[styles.band, { backgroundColor: colors.track }]}>
        {bars.map(({ id, start, end }) => (
          <View
            key={id}
            style={[
              styles.bar,
              {
                start: `${start}%`,
                width: `${end - start}%`,
                backgroundColor: colors.domainSleep,
              },
            ]}
          />
        ))}
        {marks.map(({ sound: snore, percent }) => {
          // Without a passage the mark is still drawn, but can't be pressed.
          const passage = passageOf(snore, shown.recordings);
          // The name is the id, as in `SoundList`, so the button there for the same snore shows
          // that it is playing. The mark is only 6 wide, and `hitSlop` adds 12 on either side, for
          // 30 in all.
          return (
            <Pressable
              key={snore.id}
              role="button"
              aria-label={`${soundSnore} ${clock(snore.startAt)}`}
              hitSlop={12}
              disabled={!passage}
              onPress={() => passage && playPassage(sound, snore.id, passage)}
              style={[
                styles.mark,
                {
                  start: `${Math.min(LAST_PERCENT, percent)}%`,
                  backgroundColor: colors.warning,
                },
              ]}
            />
          );
        })}
      </View>
      <Row justify="space-between">
        <Txt variant="tiny" tone="muted">
          {ltr(clock(startedAt))}
        </Txt>
        <Txt variant="tiny" tone="muted">
          {ltr(clock(endedAt))}
        </Txt>
      </Row>
    </Stack>
  );
}

/**
 * Bars and marks are placed by `start` rather than `left`, so the timeline follows the reading
 * direction, as does the row of times below it.
 */
const styles = StyleSheet.create({
  band: { height: 32, justifyContent: 'center', borderRadius: radius.sm, overflow: 'hidden' },
  bar: { position: 'absolute', height: 10, borderRadius: 5 },
  mark: { position: 'absolute', top: 3, bottom: 3, width: 6, borderRadius: 3 },
});

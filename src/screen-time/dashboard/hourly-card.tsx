import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { fill } from '@/i18n/fill';
import { formatScreenTimeDuration, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { HOUR_MS } from '@/platform/time-units';
import { useFormatClock } from '@/screen/use-format-clock';
import {
  acknowledgePress,
  Card,
  Pressable,
  radius,
  ScrollingRow,
  SectionHeader,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { peakScreenTimeHour } from '../screen-time-day';
import type { ReadyDay } from './ready-day';

const MAX_BAR_HEIGHT = 116;
const COLUMN = { width: 36, gap: 2 };

const barHeight = (minutes: number, maxMinutes: number) =>
  minutes > 0 ? Math.max(5, Math.round((MAX_BAR_HEIGHT * minutes) / Math.max(1, maxMinutes))) : 3;

export function HourlyCard({ day }: { day: ReadyDay }) {
  const { screenTime } = he;
  const { colors } = useTheme();
  const clock = useFormatClock();
  const [chosen, choose] = useState<number | null>(null);
  const { hours } = day;
  const peak = peakScreenTimeHour(day);
  const shown = hours.find(({ hourStartMs }) => hourStartMs === chosen) ?? peak;
  const maxMinutes = Math.max(0, ...hours.map(({ minutes }) => minutes));
  return (
    <Card>
      <Stack>
        <SectionHeader title={screenTime.hourlyChart} subtitle={screenTime.hourlyHint} />
        <ScrollingRow
          middle={peak ? hours.indexOf(peak) / hours.length : 0}
          style={styles.row}
          contentContainerStyle={styles.columns}
        >
          {hours.map(({ hourStartMs, minutes }) => {
            const isShown = hourStartMs === shown?.hourStartMs;
            const start = clock(hourStartMs);
            return (
              <Pressable
                key={hourStartMs}
                role="button"
                accessibilityState={{ selected: isShown }}
                aria-pressed={isShown}
                aria-label={`${start}, ${formatScreenTimeDuration(minutes)}`}
                onPressIn={acknowledgePress}
                onPress={() => choose(hourStartMs)}
                style={[styles.column, isShown && { backgroundColor: colors.actionAlt }]}
              >
                <View
                  style={[
                    styles.bar,
                    {
                      height: barHeight(minutes, maxMinutes),
                      backgroundColor: isShown ? colors.action : colors.domainSleep,
                    },
                  ]}
                />
                <Txt
                  variant="tiny"
                  weight={isShown ? 'bold' : 'regular'}
                  tone={isShown ? 'info' : 'muted'}
                >
                  {ltr(start.slice(0, 2))}
                </Txt>
              </Pressable>
            );
          })}
        </ScrollingRow>
        {shown ? (
          <Txt variant="bodySm" weight="medium">
            {fill(screenTime.hourDetail, {
              from: ltr(clock(shown.hourStartMs)),
              to: ltr(clock(shown.hourStartMs + HOUR_MS)),
              duration: formatScreenTimeDuration(shown.minutes),
            })}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  // Lets the hours scroll to the edge of the card.
  row: { marginHorizontal: -space.xl },
  columns: { gap: COLUMN.gap, paddingHorizontal: space.lg },
  column: {
    width: COLUMN.width,
    minHeight: MAX_BAR_HEIGHT + 32,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: space.xs,
    paddingVertical: 6,
    borderRadius: radius.sm,
  },
  bar: { width: 16, borderRadius: 4 },
});

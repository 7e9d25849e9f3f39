import { StyleSheet, View } from 'react-native';
import { ltr, twoDigits } from '@/i18n/format';
import { he } from '@/i18n/he';
import { AdaptiveGrid, Row, radius, space, Txt, useTheme } from '@/ui';
import type { FormatClock } from './charts/clock-range';
import type { NightTimeline } from './evidence/night-timeline';

type MilestonesProps = {
  timeline: NightTimeline | null;
  usable: boolean;
  formatClock: FormatClock;
};

/** The recorded start and end of a night, and the estimated times of falling asleep and waking. */
export function Milestones({ timeline, usable, formatClock }: MilestonesProps) {
  const { sleep } = he;
  const { colors, textScale } = useTheme();
  const recorded = (label: string, at?: number | null) => ({
    label,
    source: sleep.reportRecorded,
    at,
  });
  const estimated = (label: string, at?: number | null) => ({
    label,
    source: sleep.reportEstimated,
    at: usable ? at : null,
  });
  const milestones = [
    recorded(sleep.reportBedtime, timeline?.startedAt),
    estimated(sleep.fellAsleep, timeline?.asleepAt),
    estimated(sleep.nightEstimatedWake, timeline?.wokeAt),
    recorded(sleep.nightTrackingEnded, timeline?.endedAt),
  ];
  return (
    <AdaptiveGrid minItemWidth={textScale > 1.15 ? 140 : 108} gap={space.sm}>
      {milestones.map(({ label, source, at }, index) => (
        <View key={label} style={[styles.tile, { backgroundColor: colors.surfaceAlt }]}>
          <Row wrap justify="space-between">
            <Txt variant="tiny" weight="bold" tone="muted">
              {ltr(twoDigits(index + 1))}
            </Txt>
            <Txt variant="tiny" tone="muted">
              {source}
            </Txt>
          </Row>
          <Txt variant="bodySm" weight="medium">
            {label}
          </Txt>
          <Txt variant="h2" weight="black" accessibilityRole="text">
            {at == null ? sleep.nightTimeUnknown : ltr(formatClock(at))}
          </Txt>
        </View>
      ))}
    </AdaptiveGrid>
  );
}

const styles = StyleSheet.create({
  tile: { flex: 1, minHeight: 110, gap: space.xs, padding: space.md, borderRadius: radius.md },
});

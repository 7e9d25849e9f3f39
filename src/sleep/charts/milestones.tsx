import { StyleSheet, View } from 'react-native';
import { ltr } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, Row, radius, space, Txt, useTheme } from '@/ui';
import type { NightTimeline } from '../evidence/night-timeline';
import type { FormatClock } from './clock-range';

type MilestonesProps = {
  timeline: NightTimeline | null;
  usable: boolean;
  formatClock: FormatClock;
  strings: Strings['sleep'];
};

/** Into bed, asleep, awake, and the end: what the phone recorded and what it estimates. */
export function Milestones({ timeline, usable, formatClock, strings }: MilestonesProps) {
  const { colors, textScale } = useTheme();
  const recorded = (label: string, at?: number | null) => ({
    label,
    source: strings.reportRecorded,
    at,
  });
  const estimated = (label: string, at?: number | null) => ({
    label,
    source: strings.reportEstimated,
    at: usable ? at : null,
  });
  const milestones = [
    recorded(strings.reportBedtime, timeline?.startedAt),
    estimated(strings.fellAsleep, timeline?.asleepAt),
    estimated(strings.nightEstimatedWake, timeline?.wokeAt),
    recorded(strings.nightTrackingEnded, timeline?.endedAt),
  ];
  return (
    <AdaptiveGrid minItemWidth={textScale > 1.15 ? 140 : 108} gap={space.sm}>
      {milestones.map(({ label, source, at }, index) => (
        <View key={label} style={[styles.tile, { backgroundColor: colors.surfaceAlt }]}>
          <Row wrap justify="space-between">
            <Txt variant="tiny" weight="bold" tone="muted">
              {ltr(String(index + 1).padStart(2, '0'))}
            </Txt>
            <Txt variant="tiny" tone="muted">
              {source}
            </Txt>
          </Row>
          <Txt variant="bodySm" weight="medium">
            {label}
          </Txt>
          <Txt variant="h2" weight="black" accessibilityRole="text">
            {at == null ? strings.nightTimeUnknown : ltr(formatClock(at))}
          </Txt>
        </View>
      ))}
    </AdaptiveGrid>
  );
}

const styles = StyleSheet.create({
  tile: { flex: 1, minHeight: 110, gap: space.xs, padding: space.md, borderRadius: radius.md },
});

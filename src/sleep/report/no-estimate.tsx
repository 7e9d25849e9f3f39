import { useRouter } from 'expo-router';
import { fill } from '@/i18n/fill';
import { formatHoursMinutes, formatNumber, ltr } from '@/i18n/format';
import { he, type Strings } from '@/i18n/he';
import { AdaptiveGrid, Banner, Button, Stack, StatTile, space, Txt } from '@/ui';
import type { SleepMeasurement } from '../measure/sleep-measurement';

const REASONS = {
  gaps: 'measurementGaps',
  'no-motion': 'measurementNoMotion',
  'insufficient-motion': 'measurementShortMotion',
  'too-short': 'measurementTooShort',
} as const satisfies Record<NonNullable<SleepMeasurement['reason']>, keyof Strings['sleep']>;

type NoEstimateProps = { timeInBedMinutes: number; measurement: SleepMeasurement };

/** Replaces the sleep figures: what was measured, and why it is not enough for an estimate. */
export function NoEstimate({ timeInBedMinutes, measurement }: NoEstimateProps) {
  const { sleep } = he;
  const router = useRouter();
  const { reason, coveragePercent, measuredMinutes, spanMinutes } = measurement;
  const { motionMinutes, sustainedMotionMinutes } = measurement;
  const notes = [
    fill(sleep.measurementMotionDetail, { minutes: formatNumber(motionMinutes) }),
    reason === 'insufficient-motion' &&
      fill(sleep.measurementSustainedDetail, {
        movement: formatNumber(motionMinutes),
        sustained: formatNumber(sustainedMotionMinutes),
      }),
    (reason === 'no-motion' || reason === 'insufficient-motion') && sleep.measurementPlacementNote,
  ].filter((note) => note !== false);
  return (
    <Stack>
      <AdaptiveGrid minItemWidth={140} gap={space.sm}>
        <StatTile
          label={sleep.trackingDuration}
          value={ltr(formatHoursMinutes(timeInBedMinutes))}
        />
        <StatTile label={sleep.measurementCoverageLabel} value={coveragePercent} unit="%" />
      </AdaptiveGrid>
      <Banner
        tone="warning"
        title={reason ? sleep[REASONS[reason]] : sleep.nightCurveUnavailable}
        body={fill(sleep.measurementCoverage, {
          measured: formatNumber(measuredMinutes),
          span: formatNumber(spanMinutes),
          percent: formatNumber(coveragePercent),
        })}
      />
      {notes.map((note) => (
        <Txt key={note} variant="caption" tone="muted">
          {note}
        </Txt>
      ))}
      {reason === 'gaps' ? (
        <Button
          variant="secondary"
          label={sleep.openPermissions}
          onPress={() => router.push('/settings/permissions')}
        />
      ) : null}
    </Stack>
  );
}

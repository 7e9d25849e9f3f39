import { fill } from '@/i18n/fill';
import { formatHoursMinutes, formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MINUTE_MS } from '@/platform/time-units';
import { Badge, Card, Row, Stack, space, Txt } from '@/ui';
import type { SleepNight } from '../to-sleep-night';
import { clockRange, type FormatClock } from './charts/clock-range';
import type { NightTimeline } from './evidence/night-timeline';
import type { RestEstimate } from './evidence/rest-estimate';
import { Milestones } from './milestones';
import { Note, Panel } from './panel';

type NightOverviewProps = {
  night: Pick<
    SleepNight,
    'asleepMinutes' | 'timeInBedMinutes' | 'sleepLatencyMinutes' | 'awakenings'
  >;
  timeline: NightTimeline | null;
  /** Whether the night has a usable sleep estimate. */
  usable: boolean;
  /** The measured share of the tracked time, in percent. */
  coverage: number | null;
  restEstimate?: Pick<RestEstimate, 'minutes' | 'startRange'> | null;
  formatClock: FormatClock;
};

function latencyOf({ night, timeline }: NightOverviewProps): number | null {
  if (night.sleepLatencyMinutes !== null) return night.sleepLatencyMinutes;
  if (!timeline || timeline.asleepAt === null) return null;
  return Math.max(0, Math.round((timeline.asleepAt - timeline.startedAt) / MINUTE_MS));
}

/** The first part of the report: how long the night was, its milestones and its measured share. */
export function NightOverview(props: NightOverviewProps) {
  const { sleep } = he;
  const { night, usable, coverage, restEstimate, formatClock } = props;
  const latency = usable ? latencyOf(props) : null;
  return (
    <Stack gap={space.md}>
      <Row wrap justify="space-between">
        <Txt variant="h2" weight="bold">
          {sleep.reportYourNight}
        </Txt>
        <Badge
          label={usable ? sleep.reportEstimateAvailable : sleep.reportTrackingOnly}
          tone={usable ? 'success' : 'neutral'}
        />
      </Row>
      <Card variant="brand">
        <Txt variant="caption" tone="onBrandMuted">
          {usable ? sleep.reportSleepDuration : sleep.trackingDuration}
        </Txt>
        <Txt variant="mega" weight="black" tone="onBrand">
          {ltr(formatHoursMinutes(usable ? night.asleepMinutes : night.timeInBedMinutes))}
        </Txt>
        <Txt variant="caption" tone="onBrandMuted">
          {sleep.reportHoursMinutes}
        </Txt>
        {latency === null ? null : (
          <Txt variant="bodySm" tone="onBrand" style={{ marginTop: space.sm }}>
            {fill(sleep.reportNightContext, {
              latency: formatNumber(latency),
              wake: formatNumber(night.awakenings),
            })}
          </Txt>
        )}
      </Card>
      <Milestones {...props} />
      <Note>{sleep.reportTimeAccuracy}</Note>
      {restEstimate && !usable ? (
        <Panel outlined>
          <Txt weight="bold">{sleep.nightRestEstimateTitle}</Txt>
          <Txt variant="bodySm">
            {clockRange(
              `${sleep.nightRestEstimateStart}: ${sleep.nightRestEstimateRange}`,
              formatClock,
              restEstimate.startRange.fromT,
              restEstimate.startRange.toT,
            )}
          </Txt>
          <Txt variant="bodySm">
            {`${sleep.nightRestEstimateDuration}: ${ltr(formatHoursMinutes(restEstimate.minutes))}`}
          </Txt>
          <Note>{sleep.nightRestEstimateCaution}</Note>
        </Panel>
      ) : null}
      {coverage === null ? null : (
        <Row>
          <Badge label={fill(sleep.reportCoverage, { percent: formatNumber(coverage) })} />
        </Row>
      )}
    </Stack>
  );
}

import { formatHoursMinutes, formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { AdaptiveGrid, Badge, Row, Stack, StatTile, space } from '@/ui';
import type { SleepNight } from '../to-sleep-night';
import { timeFigure } from './minutes-text';
import { Note } from './panel';

type SleepFiguresProps = {
  night: SleepNight;
  efficiency: number | null;
};

/** The figures of a night with a usable sleep estimate. */
export function SleepFigures({ night, efficiency }: SleepFiguresProps) {
  const { sleep } = he;
  const latency = night.sleepLatencyMinutes;
  const stages = [
    [sleep.stageDeep, night.minutesDeep],
    [sleep.stageLight, night.minutesLight],
    [ltr(sleep.stageRem), night.minutesRem],
    [sleep.cycles, night.cycleCount],
  ] as const;
  return (
    <Stack>
      <AdaptiveGrid minItemWidth={150} gap={space.sm}>
        <StatTile label={sleep.asleep} value={ltr(formatHoursMinutes(night.asleepMinutes))} />
        {efficiency === null ? null : (
          <StatTile label={sleep.efficiency} value={efficiency} unit="%" />
        )}
        {latency === null ? null : <StatTile label={sleep.latency} {...timeFigure(latency)} />}
        <StatTile label={sleep.awakenings} value={night.awakenings} />
      </AdaptiveGrid>
      <Row wrap>
        {stages.map(([label, value]) => (
          <Badge key={label} label={`${label} ${formatNumber(value)}`} />
        ))}
      </Row>
      <Note>{sleep.stagesEstimatedNote}</Note>
    </Stack>
  );
}

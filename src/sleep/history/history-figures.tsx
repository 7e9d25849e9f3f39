import { formatHoursMinutes, formatNumber, formatPercent, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { AdaptiveGrid, Card, Stack, StatTile, type StatTileProps, space, Txt } from '@/ui';
import { timeFigure } from '../report/minutes-text';
import type { DeferredSleepHistory } from './sleep-history';

type FiguresProps = { history: DeferredSleepHistory };

/** Formats an average for a tile, or says that there is none. */
const orNoAverage =
  (write: (average: number) => Pick<StatTileProps, 'value' | 'unit'>) => (average: number | null) =>
    average === null ? { value: he.sleep.historyNoAverage } : write(average);

const duration = orNoAverage((minutes) => ({ value: ltr(formatHoursMinutes(minutes)) }));
const minutes = orNoAverage(timeFigure);
const percent = orNoAverage((value) => ({ value: ltr(formatPercent(value / 100)) }));
const number = orNoAverage((value) => ({ value: formatNumber(value) }));

function Figures({ tiles }: { tiles: readonly StatTileProps[] }) {
  return (
    <AdaptiveGrid minItemWidth={135} gap={space.sm}>
      {tiles.map((tile) => (
        <StatTile key={tile.label} {...tile} />
      ))}
    </AdaptiveGrid>
  );
}

/** The figures of tracking, movement and sound. */
export function ObservedHistoryFigures({ history }: FiguresProps) {
  const { sleep } = he;
  const { averageTrackingMinutes, averageMovementMinutes, measuredCoveragePercent, audioNights } =
    history.observedHistory;
  const { restNights, averageRestMinutes } = history.combinedRestHistory;
  const rest = [
    { label: sleep.historyCombinedRestNights, value: restNights },
    { label: sleep.historyAverageCombinedRest, ...duration(averageRestMinutes) },
  ];
  return (
    <Card>
      <Figures
        tiles={[
          { label: sleep.historyAverageTracking, ...duration(averageTrackingMinutes) },
          { label: sleep.historyAverageMovement, ...minutes(averageMovementMinutes) },
          { label: sleep.historyMeasuredCoverage, ...percent(measuredCoveragePercent) },
          { label: sleep.historyAudioNights, value: audioNights },
          ...(restNights > 0 ? rest : []),
        ]}
      />
    </Card>
  );
}

/** The figures of the nights with a usable sleep estimate. */
export function SleepHistoryFigures({ history }: FiguresProps) {
  const { sleep } = he;
  const { recordedNights, analyzableNights, ...average } = history.historySummary;
  const slept = [
    { label: sleep.historyAverageSleep, ...duration(average.averageSleepMinutes) },
    { label: sleep.historyAverageLatency, ...minutes(average.averageLatencyMinutes) },
    { label: sleep.historyAverageCycles, ...number(average.averageCycles) },
  ];
  return (
    <Card>
      <Stack>
        <Figures
          tiles={[
            { label: sleep.historyRecordedCount, value: recordedNights },
            { label: sleep.historyAnalyzedCount, value: analyzableNights },
            ...(analyzableNights > 0 ? slept : []),
          ]}
        />
        {recordedNights > 0 && analyzableNights === 0 ? (
          <Txt variant="caption" tone="muted">
            {sleep.historyNoEstimate}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

import { formatHoursMinutes, formatNumber, ltr } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, Card, Stack, StatTile, type StatTileProps, space, Txt } from '@/ui';
import { timeFigure } from '../minutes-text';
import type { DeferredSleepHistory } from './sleep-history';

type FiguresProps = { history: DeferredSleepHistory; strings: Strings['sleep'] };

/** What a tile says, with words in place of an average that there is none of. */
function averages({ historyNoAverage }: Strings['sleep']) {
  type Said = Pick<StatTileProps, 'value' | 'unit'>;
  const say = (write: (average: number) => Said) => (average: number | null) =>
    average === null ? { value: historyNoAverage } : write(average);
  return {
    duration: say((minutes) => ({ value: ltr(formatHoursMinutes(minutes)) })),
    minutes: say((minutes) => timeFigure(minutes)),
    percent: say((percent) => ({ value: formatNumber(percent), unit: '%' })),
    number: say((value) => ({ value: formatNumber(value) })),
  };
}

function Figures({ tiles }: { tiles: readonly StatTileProps[] }) {
  return (
    <AdaptiveGrid minItemWidth={135} gap={space.sm}>
      {tiles.map((tile) => (
        <StatTile key={tile.label} {...tile} />
      ))}
    </AdaptiveGrid>
  );
}

/** What the phone itself observed. */
export function ObservedFigures({ history, strings }: FiguresProps) {
  const { averageTrackingMinutes, averageMovementMinutes, measuredCoveragePercent, audioNights } =
    history.observedHistory;
  const { restNights, averageRestMinutes } = history.combinedRestHistory;
  const { duration, minutes, percent } = averages(strings);
  const rest = [
    { label: strings.historyCombinedRestNights, value: restNights },
    { label: strings.historyAverageCombinedRest, ...duration(averageRestMinutes) },
  ];
  return (
    <Card>
      <Figures
        tiles={[
          { label: strings.historyAverageTracking, ...duration(averageTrackingMinutes) },
          { label: strings.historyAverageMovement, ...minutes(averageMovementMinutes) },
          { label: strings.historyMeasuredCoverage, ...percent(measuredCoveragePercent) },
          { label: strings.historyAudioNights, value: audioNights },
          ...(restNights > 0 ? rest : []),
        ]}
      />
    </Card>
  );
}

/** What was slept, as far as it can be estimated. */
export function SleepFigures({ history, strings }: FiguresProps) {
  const { recordedNights, analyzableNights, ...average } = history.historySummary;
  const { duration, minutes, number } = averages(strings);
  const slept = [
    { label: strings.historyAverageSleep, ...duration(average.averageSleepMinutes) },
    { label: strings.historyAverageLatency, ...minutes(average.averageLatencyMinutes) },
    { label: strings.historyAverageCycles, ...number(average.averageCycles) },
  ];
  return (
    <Card>
      <Stack>
        <Figures
          tiles={[
            { label: strings.historyRecordedCount, value: recordedNights },
            { label: strings.historyAnalyzedCount, value: analyzableNights },
            ...(analyzableNights > 0 ? slept : []),
          ]}
        />
        {recordedNights > 0 && analyzableNights === 0 ? (
          <Txt variant="caption" tone="muted">
            {strings.historyNoEstimate}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

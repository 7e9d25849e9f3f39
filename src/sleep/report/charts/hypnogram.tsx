/*
 * Puts the hypnogram together from chart, overlay, legend, note and a summary for screen readers.
 * One layout, calculated from the night and the height, feeds them, so legend and summary go by
 * what was placed on the chart and not merely by what the props contain. Texts and marks go into
 * the overlay, apart from the drawing, which is stretched to the available width.
 */
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { StagedMinute } from '@/sleep/measure/night-analysis';
import { Stack, space, Txt, useChartTextGrowth } from '@/ui';
import type { NightCycleDetail } from '../evidence/night-cycles';
import type { NightTimeline } from '../evidence/night-timeline';
import { ChartLegend, type LegendItem } from './chart-legend';
import type { FormatClock } from './clock-range';
import { CycleNumbers } from './cycle-numbers';
import { HypnogramDrawing } from './hypnogram-drawing';
import { type HypnogramLayout, hypnogramLayout } from './hypnogram-layout';
import { NightAxis } from './night-axis';
import { NightChart, NightMark } from './night-chart';
import { nightColors } from './night-colors';

/**
 * The least height; larger text raises it, and the layout spreads the stages over the gain.
 */
const HEIGHT = 264;
/** The border between the plot and the cycle numbers above it. */
const MARKS_Y = 36;

type HypnogramProps = {
  epochs: readonly StagedMinute[];
  timeline: NightTimeline;
  /**
   * The layout cuts them to the night; one that lies wholly outside gets no band and is not
   * counted in the summary.
   */
  cycles: readonly NightCycleDetail[];
  /** Null highlights no cycle. */
  selectedCycleIndex: number | null;
  /** The times of the detected snores in ms, the earliest first. */
  soundMarkers: readonly number[];
  /**
   * Writes the ticks, both ends and the times in the summary, and is also handed to the choice of
   * the ticks.
   */
  formatClock: FormatClock;
};

/**
 * Goes by the layout, so a snore outside the night, which has no mark, brings no entry either. The
 * curve and the time of falling asleep are both cyan; their shapes tell them apart, a bar of 13 by
 * 4 and a dot of 7 by 7.
 */
function legendOf({ gaps, asleepX, bands, snoreXs }: HypnogramLayout): LegendItem[] {
  const { sleep } = he;
  const { cyan, muted, violet, amber } = nightColors;
  const items = [
    { isDrawn: true, label: sleep.nightCurveLegend, color: cyan, width: 13, height: 4 },
    { isDrawn: gaps.length > 0, label: sleep.gapLabel, color: muted, width: 10, height: 2 },
    {
      isDrawn: asleepX !== null,
      label: sleep.nightEstimatedAsleep,
      color: cyan,
      width: 7,
      height: 7,
    },
    {
      isDrawn: bands.length > 0,
      label: sleep.cycleBreakdownTitle,
      color: violet,
      width: 8,
      height: 4,
    },
    {
      isDrawn: snoreXs.length > 0,
      label: sleep.nightSnoreMarker,
      color: amber,
      width: 7,
      height: 7,
    },
  ];
  return items.filter(({ isDrawn }) => isDrawn);
}

/** The chart of a night's sleep stages, which are estimated from movement. */
export function Hypnogram(props: HypnogramProps) {
  const { epochs, timeline, cycles, selectedCycleIndex, soundMarkers, formatClock } = props;
  const { sleep } = he;
  const { startedAt, endedAt, asleepAt } = timeline;
  const growth = useChartTextGrowth();
  // Grows with the text but never falls below `HEIGHT`: a growth of 1.25 gives 330, and 0.9 still
  // gives 264.
  const height = Math.max(HEIGHT, Math.ceil(HEIGHT * growth));
  // Layout, chart, drawing and axis must get the same `height`, or the row labels would drift away
  // from their lines.
  const layout = hypnogramLayout(
    {
      epochs,
      startAt: startedAt,
      endAt: endedAt,
      asleepAt,
      cycles,
      soundMarkers,
      formatClock,
    },
    height,
  );
  const { rows, bands, asleepX, snoreXs, ticks } = layout;
  const { muted, violet, cyan, amber } = nightColors;
  const start = formatClock(startedAt);
  const end = formatClock(endedAt);

  // Parts that do not apply become false and are filtered out before joining. `asleepX` decides
  // whether the time of falling asleep is told, so one outside the night is left out; the check of
  // `asleepAt` rules out null for `formatClock`.
  const summary = [
    sleep.nightGraphAccessible,
    ltr(`${start}–${end}`),
    asleepX !== null && asleepAt && `${sleep.nightEstimatedAsleep}: ${ltr(formatClock(asleepAt))}`,
    bands.length > 0 && `${sleep.cycleBreakdownTitle}: ${bands.length}`,
  ].filter(Boolean);
  // The axis is placed from the lower edge: at a height of 264 the ticks stand at 220 and the ends
  // at 241, below the line that `HypnogramDrawing` puts at 199. A change to one of these offsets
  // has to agree with the others.
  return (
    <Stack gap={space.sm}>
      <NightChart
        testID="sleep-cycle-curve"
        accessibilityLabel={summary.join(' · ')}
        height={height}
        rows={[
          { text: sleep.nightDepthAxis, y: 12 * growth, color: muted },
          { text: sleep.stageAwake, y: rows.awake, color: muted },
          { text: sleep.stageRem, y: rows.rem, color: muted },
          { text: sleep.stageLight, y: rows.light, color: muted },
          { text: sleep.stageDeep, y: rows.deep, color: violet },
        ]}
        overlay={
          <>
            <CycleNumbers bands={bands} />
            {asleepX === null ? null : <NightMark x={asleepX} y={MARKS_Y} size={7} color={cyan} />}
            {snoreXs.map((x) => (
              <NightMark key={x} x={x} y={MARKS_Y} size={7} color={amber} outline={1} />
            ))}
            <NightAxis
              height={height}
              start={start}
              end={end}
              ticks={ticks.map(({ t, x }) => ({ text: formatClock(t), x }))}
              ticksY={height - 44}
              endsY={height - 23}
              title={sleep.nightTimeAxis}
            />
          </>
        }
      >
        <HypnogramDrawing layout={layout} height={height} selectedCycleIndex={selectedCycleIndex} />
      </NightChart>
      <ChartLegend items={legendOf(layout)} />
      <Txt variant="caption" tone="muted">
        {sleep.nightCurveNote}
      </Txt>
    </Stack>
  );
}

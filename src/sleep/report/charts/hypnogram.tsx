import { ltr } from '@/i18n/format';
import type { SleepStage } from '@/sleep/measure/sleep-stages';
import { Stack, space, Txt, useChartTextGrowth } from '@/ui';
import { ChartLegend, type LegendItem } from './chart-legend';
import { CycleNumbers } from './cycle-numbers';
import { HypnogramDrawing } from './hypnogram-drawing';
import { type HypnogramLayout, type HypnogramNight, hypnogramLayout } from './hypnogram-layout';
import { NightAxis } from './night-axis';
import { NightChart, NightMark } from './night-chart';
import { nightColors } from './night-colors';

const HEIGHT = 264;
/** The edge between the night and the numbers of its cycles. */
const MARKS_Y = 36;

type HypnogramProps = HypnogramNight & {
  /** Null shows all of them alike. */
  selectedCycleIndex?: number | null;
  height?: number;
  startLabel: string;
  endLabel: string;
  accessibleSummary: string;
  stageLabels: Record<SleepStage, string>;
  depthAxisLabel: string;
  timeAxisLabel: string;
  curveLabel: string;
  gapLabel: string;
  asleepLabel?: string;
  cycleLabel?: string;
  soundLabel?: string;
  curveNote: string;
};

function legendOf(props: HypnogramProps, layout: HypnogramLayout): LegendItem[] {
  const { cyan, muted, violet, amber } = nightColors;
  const item = (isDrawn: boolean, label: string | undefined, look: Omit<LegendItem, 'label'>) =>
    isDrawn && label ? [{ label, ...look }] : [];
  return [
    ...item(true, props.curveLabel, { color: cyan, width: 13, height: 4 }),
    ...item(layout.gaps.length > 0, props.gapLabel, { color: muted, width: 10, height: 2 }),
    ...item(layout.asleepX !== null, props.asleepLabel, { color: cyan, width: 7, height: 7 }),
    ...item(layout.bands.length > 0, props.cycleLabel, { color: violet, width: 8, height: 4 }),
    ...item(layout.snoreXs.length > 0, props.soundLabel, { color: amber, width: 7, height: 7 }),
  ];
}

/** What the picture tells beyond its name. */
function spoken(props: HypnogramProps, { asleepX, bands }: HypnogramLayout): string {
  const { accessibleSummary, startLabel, endLabel, asleepAt, asleepLabel, cycleLabel } = props;
  return [
    accessibleSummary,
    ltr(`${startLabel}–${endLabel}`),
    ...(asleepX !== null && asleepAt && asleepLabel
      ? [`${asleepLabel}: ${ltr(props.formatClock(asleepAt))}`]
      : []),
    ...(bands.length > 0 && cycleLabel ? [`${cycleLabel}: ${bands.length}`] : []),
  ].join(' · ');
}

/** The stages of a night, as far as its movement tells them. */
export function Hypnogram(props: HypnogramProps) {
  const { stageLabels, selectedCycleIndex = null } = props;
  const growth = useChartTextGrowth();
  const height = Math.max(HEIGHT, props.height ?? 0, Math.ceil(HEIGHT * growth));
  const layout = hypnogramLayout(props, height);
  const { muted, violet, cyan, amber } = nightColors;
  return (
    <Stack gap={space.sm}>
      <NightChart
        testID="sleep-cycle-curve"
        accessibilityLabel={spoken(props, layout)}
        height={height}
        rows={[
          { text: props.depthAxisLabel, y: 12 * growth, color: muted },
          { text: stageLabels.awake, y: layout.rows.awake, color: muted },
          { text: stageLabels.rem, y: layout.rows.rem, color: muted },
          { text: stageLabels.light, y: layout.rows.light, color: muted },
          { text: stageLabels.deep, y: layout.rows.deep, color: violet },
        ]}
        over={
          <>
            <CycleNumbers bands={layout.bands} />
            {layout.asleepX === null ? null : (
              <NightMark x={layout.asleepX} y={MARKS_Y} size={7} color={cyan} />
            )}
            {layout.snoreXs.map((x) => (
              <NightMark key={x} x={x} y={MARKS_Y} size={6} color={amber} />
            ))}
            <NightAxis
              height={height}
              start={props.startLabel}
              end={props.endLabel}
              ticks={layout.ticks.map(({ t, x }) => ({ text: props.formatClock(t), x }))}
              ticksY={height - 44}
              endsY={height - 23}
              title={props.timeAxisLabel}
            />
          </>
        }
      >
        <HypnogramDrawing layout={layout} height={height} selectedCycleIndex={selectedCycleIndex} />
      </NightChart>
      <ChartLegend items={legendOf(props, layout)} />
      <Txt variant="caption" tone="muted">
        {props.curveNote}
      </Txt>
    </Stack>
  );
}

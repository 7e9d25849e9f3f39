/*
 * Paints the hypnogram from a finished layout, adding little more than the vertical frame of the
 * plot. Later shapes cover earlier ones, so the order matters: first the plot's ground, then
 * cycles and guides, then the curves, and last the gaps, the time of falling asleep and the line
 * below the plot.
 */
import { Line, Rect } from 'react-native-svg';
import { type HypnogramLayout, PLOT_TOP } from './hypnogram-layout';
import { nightColors } from './night-colors';
import { NightCurves } from './night-curves';
import { NIGHT_WIDTH } from './night-units';

type HypnogramDrawingProps = {
  /**
   * Must be calculated for the same `height` as the one passed here, since the rows are placed by
   * it: the deep row lies at `height - 76`, 6 above the plot's lower edge.
   */
  layout: HypnogramLayout;
  height: number;
  selectedCycleIndex: number | null;
};

/**
 * Compares with null and not for truth, because 0 selects the first band. During a selection the
 * other bands fade from 0.16 to 0.06, so that the chosen one stands out.
 */
function bandStyle(position: number, selected: number | null) {
  if (selected === null) return { opacity: 0.16 };
  if (position !== selected) return { opacity: 0.06 };
  return { opacity: 0.48, stroke: nightColors.cyan, strokeWidth: 2 };
}

/** The SVG part of the hypnogram, which is stretched to the available width. */
export function HypnogramDrawing({ layout, height, selectedCycleIndex }: HypnogramDrawingProps) {
  const { rows, curves, gaps, ticks, bands, asleepX } = layout;
  const bottom = height - 70;
  const guide = { stroke: nightColors.guide, strokeWidth: 0.8, strokeDasharray: '2 5' };
  const upright = { y1: PLOT_TOP, y2: bottom };
  // A gap has no stage, so its dashes run midway between the REM and light rows: at 117 for a
  // height of 264.
  const gapY = (rows.rem + rows.light) / 2;
  // Time runs from right to left, so a band's `endX` is its left edge and `startX - endX` its
  // width. Bands that meet, such as 274 to 137 and 137 to 0, share a border; the `Set` draws it
  // once and keeps the keys distinct.
  return (
    <>
      <Rect
        y={PLOT_TOP}
        width={NIGHT_WIDTH}
        height={bottom - PLOT_TOP}
        rx={8}
        fill={nightColors.plot}
      />
      {bands.map(({ startX, endX }, position) => (
        <Rect
          key={startX}
          x={endX}
          y={PLOT_TOP}
          width={startX - endX}
          height={bottom - PLOT_TOP}
          fill={position % 2 === 0 ? nightColors.evenCycle : nightColors.oddCycle}
          {...bandStyle(position, selectedCycleIndex)}
        />
      ))}
      <Rect
        y={rows.deep - 13}
        width={NIGHT_WIDTH}
        height={24}
        fill={nightColors.violet}
        opacity={0.08}
      />
      {Object.values(rows).map((y) => (
        <Line key={y} x1={0} x2={NIGHT_WIDTH} y1={y} y2={y} {...guide} />
      ))}
      {ticks.map(({ t, x }) => (
        <Line key={t} x1={x} x2={x} {...upright} {...guide} />
      ))}
      {[...new Set(bands.flatMap(({ startX, endX }) => [startX, endX]))].map((x) => (
        <Line
          key={x}
          x1={x}
          x2={x}
          {...upright}
          stroke={nightColors.violet}
          strokeWidth={1}
          strokeDasharray="3 5"
          opacity={0.7}
        />
      ))}
      <NightCurves
        curves={curves}
        area={{ top: PLOT_TOP, bottom: rows.deep, from: 0.04, to: 0.28 }}
        width={3.5}
        glow={{ width: 10, opacity: 0.18 }}
      />
      {gaps.map(({ startX, endX }) => (
        <Line
          key={startX}
          x1={startX}
          x2={endX}
          y1={gapY}
          y2={gapY}
          stroke={nightColors.muted}
          strokeWidth={2}
          strokeDasharray="3 5"
          opacity={0.7}
        />
      ))}
      {asleepX === null ? null : (
        <Line
          x1={asleepX}
          x2={asleepX}
          {...upright}
          stroke={nightColors.cyan}
          strokeWidth={1.2}
          opacity={0.9}
        />
      )}
      <Line
        x1={0}
        x2={NIGHT_WIDTH}
        y1={height - 65}
        y2={height - 65}
        stroke={nightColors.muted}
        strokeWidth={1}
      />
    </>
  );
}

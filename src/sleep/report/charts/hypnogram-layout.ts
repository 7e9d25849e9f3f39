/*
 * Calculates where the parts of a hypnogram go, without drawing them. The window of the night is
 * settled first, and segments, ticks, cycle bands and marks are then measured against it, while
 * the stage heights depend on the chart's height alone. Without a valid window the rows are still
 * returned, but ticks, bands and snores are empty.
 */
import type { Interval } from '@/sleep/intervals';
import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import type { StagedMinute } from '@/sleep/measure/night-analysis';
import { isNightWindow, type NightWindow } from '@/sleep/measure/sleep-measurement';
import { chartTimeX } from '@/ui/charts/layout';
import { NIGHT_WIDTH, onChart } from './night-units';
import { buildCycleBands, buildSleepCurvePaths, type StageRows } from './sleep-curve';
import { buildSegments, buildTimeTicks } from './stage-segments';

export const PLOT_TOP = 40;
/** Only the first snore within this width gets a mark. */
const SNORE_SLOT = 6;

type HypnogramNight = {
  epochs: readonly StagedMinute[];
  startAt?: number;
  endAt?: number;
  asleepAt?: number | null;
  cycles?: readonly Interval[];
  /** The times of the detected snores in ms, the earliest first. */
  soundMarkers?: readonly number[];
  formatClock: (instant: number) => string;
};

/**
 * Spreads the stages evenly: `apart` is a third of the way from 46 to `height - 76`. For 264 that
 * is 47.33, which gives 46, 93.33, 140.67 and 188.
 */
const stageRows = (height: number): StageRows => {
  const apart = (height - 122) / 3;
  return { awake: 46, rem: 46 + apart, light: 46 + 2 * apart, deep: height - 76 };
};

/** From the earliest to the latest of the measured minutes, `startAt` and `endAt`. */
function windowOf({ epochs, startAt, endAt }: HypnogramNight): NightWindow | undefined {
  // Turns down undefined and NaN, which would spoil the smallest and largest time.
  const finite = (value: number | undefined): value is number => Number.isFinite(value);
  const starts = [...epochs.map(({ t }) => t), startAt].filter(finite);
  // A measured minute goes on after its `t`, so the night lasts at least until the last one is
  // over.
  const ends = [...epochs.map(({ t }) => t + EPOCH_MS), endAt].filter(finite);
  const window = {
    startAt: starts.reduce((first, t) => Math.min(first, t), Number.POSITIVE_INFINITY),
    endAt: ends.reduce((last, t) => Math.max(last, t), Number.NEGATIVE_INFINITY),
  };
  return isNightWindow(window) ? window : undefined;
}

/** Where each part of the hypnogram is drawn, in the units of `night-units.ts`. */
export function hypnogramLayout(night: HypnogramNight, height: number) {
  const { epochs, asleepAt, cycles = [], soundMarkers = [], formatClock } = night;
  const rows = stageRows(height);
  const window = windowOf(night);
  const { segments, totalMinutes } = buildSegments(epochs, window);
  const curves = buildSleepCurvePaths(segments, totalMinutes, NIGHT_WIDTH, rows, PLOT_TOP);
  const gaps = segments
    .filter(({ stage }) => stage === 'gap')
    .map(({ from, to }) => ({
      startX: NIGHT_WIDTH * (1 - from / totalMinutes),
      endX: NIGHT_WIDTH * (1 - to / totalMinutes),
    }));
  if (!window) return { rows, curves, gaps, ticks: [], bands: [], asleepX: null, snoreXs: [] };

  const { startAt, endAt } = window;
  const xOf = (t: number) => chartTimeX(t, startAt, endAt, NIGHT_WIDTH, 0);
  const snores = new Map<number, number>();
  for (const t of soundMarkers.filter((t) => t >= startAt && t <= endAt)) {
    const x = Math.round(onChart(xOf(t)));
    // A slot gathers the positions nearest to a multiple of 6: 9 to 14 fall into slot 2, and 15
    // into slot 3. Of snores at 10, 13 and 15, the one at 13 gets no mark.
    const slot = Math.round(x / SNORE_SLOT);
    if (!snores.has(slot)) snores.set(slot, x - onChart(0));
  }
  // The time of falling asleep must lie strictly between start and end; on or beyond an edge
  // `asleepX` is null, and neither its line nor its mark is drawn.
  return {
    rows,
    curves,
    gaps,
    ticks: buildTimeTicks(startAt, endAt, formatClock).map((t) => ({ t, x: xOf(t) })),
    bands: buildCycleBands(cycles, startAt, endAt, NIGHT_WIDTH),
    asleepX: asleepAt && asleepAt > startAt && asleepAt < endAt ? xOf(asleepAt) : null,
    snoreXs: [...snores.values()],
  };
}

export type HypnogramLayout = ReturnType<typeof hypnogramLayout>;

import { MINUTE_MS } from '@/platform/time-units';
import type { StagedMinute } from '@/sleep/measure/night-analysis';
import { isNightWindow, type NightWindow } from '@/sleep/measure/sleep-measurement';
import type { SleepStage } from '@/sleep/measure/sleep-stages';

/** A stretch of the night in one stage, in whole minutes from its start; `to` is not included. */
export type StageSegment = { stage: SleepStage | 'gap'; from: number; to: number };

type StagedNight = { segments: StageSegment[]; totalMinutes: number };

/** Covers the whole night; minutes that were not measured are gaps. */
export function buildSegments(epochs: readonly StagedMinute[], window?: NightWindow): StagedNight {
  const measured = epochs.filter(({ t }) => Number.isFinite(t)).sort((a, b) => a.t - b.t);
  const night = isNightWindow(window) ? window : null;
  const origin = night?.startAt ?? measured[0]?.t;
  if (origin === undefined) return { segments: [], totalMinutes: 0 };

  const minuteAt = (t: number) => Math.round((t - origin) / MINUTE_MS);
  const totalMinutes = night
    ? Math.ceil((night.endAt - origin) / MINUTE_MS)
    : minuteAt(measured.at(-1)?.t ?? origin) + 1;

  const segments: StageSegment[] = [];
  let end = 0;
  const add = (stage: StageSegment['stage'], to: number) => {
    const last = segments.at(-1);
    if (last?.stage === stage) last.to = to;
    else segments.push({ stage, from: end, to });
    end = to;
  };
  // Of a minute that was measured twice, the later stage counts.
  const stages = new Map(measured.map(({ t, stage }) => [minuteAt(t), stage]));
  for (const [minute, stage] of stages) {
    if (minute < 0 || minute >= totalMinutes) continue;
    if (minute > end) add('gap', minute);
    add(stage, minute + 1);
  }
  if (end < totalMinutes) add('gap', totalMinutes);
  return { segments, totalMinutes };
}

const TICK_STEPS = [15, 30, 60, 120, 180, 240, 360];
const MAX_TICKS = 5;
const QUARTER_HOUR_MS = 15 * MINUTE_MS;
/** The share of the night at each end without ticks: the times of its start and end stand there. */
const LABEL_MARGIN = 0.13;

function clockMinute(text: string): number {
  const [, hours, minutes] = /(\d{1,2}):(\d{2})/.exec(text) ?? [];
  return Number(hours) * 60 + Number(minutes);
}

/** Round local times, at a distance that gives no more than five steps. */
export function buildTimeTicks(
  startAt: number,
  endAt: number,
  formatClock: (instant: number) => string,
): number[] {
  if (!isNightWindow({ startAt, endAt })) return [];
  const span = endAt - startAt;
  const step = TICK_STEPS.find((minutes) => span / MINUTE_MS / minutes <= MAX_TICKS) ?? 360;
  const ticks: number[] = [];
  const last = endAt - LABEL_MARGIN * span;
  for (
    let t = Math.ceil((startAt + LABEL_MARGIN * span) / QUARTER_HOUR_MS) * QUARTER_HOUR_MS;
    t <= last;
    t += QUARTER_HOUR_MS
  ) {
    if (clockMinute(formatClock(t)) % step === 0) ticks.push(t);
  }
  return ticks;
}

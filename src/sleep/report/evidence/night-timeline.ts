import { MINUTE_MS } from '@/platform/time-units';
import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import type { SleepNight } from '@/sleep/to-sleep-night';

/** The time span of a night's report, with the estimated times of falling asleep and waking; in ms. */
export type NightTimeline = {
  startedAt: number;
  endedAt: number;
  asleepAt: number | null;
  wokeAt: number | null;
};

const instantOf = (text: string | null) => Date.parse(text ?? '');

/** Without a `usable` sleep estimate, falling asleep and waking are null. */
export function buildNightTimeline(
  night: Pick<SleepNight, 'inBedAt' | 'asleepAt' | 'wokeAt' | 'timeInBedMinutes' | 'epochs'>,
  usable: boolean,
): NightTimeline | null {
  const startedAt = instantOf(night.inBedAt);
  if (Number.isNaN(startedAt)) return null;
  const woke = instantOf(night.wokeAt);
  const measuredUntil = night.epochs.reduce((end, { t }) => Math.max(end, t + EPOCH_MS), startedAt);
  const isCutShort = !usable && !Number.isNaN(woke);
  const planned = isCutShort
    ? startedAt
    : startedAt + Math.max(1, night.timeInBedMinutes) * MINUTE_MS;
  const endedAt = Math.max(planned, measuredUntil, Number.isNaN(woke) ? startedAt : woke);

  const asleep = instantOf(night.asleepAt);
  const asleepAt = usable && asleep >= startedAt && asleep <= endedAt ? asleep : null;
  const wokeAt = asleepAt !== null && woke >= asleepAt && woke <= endedAt ? woke : null;
  return { startedAt, endedAt, asleepAt, wokeAt };
}

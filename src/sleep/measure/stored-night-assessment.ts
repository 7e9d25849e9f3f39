/*
 * Applies the measurement gate to a night read from the store, rebuilding its window from the
 * bedtime and the time in bed. The efficiency is given out only if the night passes the gate and
 * its sleep begins inside that window.
 */
import { MINUTE_MS } from '@/platform/time-units';
import type { SleepNight } from '../to-sleep-night';
import {
  assessSleepMeasurement,
  type NightWindow,
  type SleepMeasurement,
} from './sleep-measurement';

/** From bedtime to the end of the time in bed. */
export function storedWindow(night: Pick<SleepNight, 'inBedAt' | 'timeInBedMinutes'>): NightWindow {
  const startAt = Date.parse(night.inBedAt);
  return { startAt, endAt: startAt + night.timeInBedMinutes * MINUTE_MS };
}

export function assessStoredNight(
  night: Pick<SleepNight, 'inBedAt' | 'timeInBedMinutes' | 'epochs'>,
): SleepMeasurement {
  return assessSleepMeasurement(night.epochs, storedWindow(night));
}

/** Whether the night was measured well enough, and has any sleep, to show its estimate. */
export function hasUsableSleepEstimate(
  night: SleepNight,
  assessment = assessStoredNight(night),
): boolean {
  // An unreadable date parses to NaN, and comparisons with NaN are false, so such a night is not
  // usable.
  const { startAt, endAt } = storedWindow(night);
  const asleepAt = Date.parse(night.asleepAt ?? '');
  return assessment.usable && night.asleepMinutes > 0 && asleepAt >= startAt && asleepAt < endAt;
}

export function usableNightEfficiencyPercent(
  night: SleepNight,
  assessment?: SleepMeasurement,
): number | null {
  const { efficiencyPercent } = night;
  if (efficiencyPercent === null || !hasUsableSleepEstimate(night, assessment)) return null;
  // Keeps the stored value a whole number from 0 to 100: 100.4 becomes 100.
  return Math.min(100, Math.max(0, Math.round(efficiencyPercent)));
}

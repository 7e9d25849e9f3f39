import { logFailure } from '@/platform/log-failure';
import { HOUR_MS } from '@/platform/time-units';
import { usageStatistics } from '@/platform/usage-statistics';
import { readUsage, type UsageDay, type UsageRow } from './usage-day';

const MAX_WINDOW_MS = 26 * HOUR_MS;

async function readWindow(startMs: number, endMs: number) {
  const isValid = startMs >= 0 && startMs < endMs && endMs - startMs <= MAX_WINDOW_MS;
  if (!isValid) return null;
  try {
    const record = await (await usageStatistics.load())?.readDayAsync(startMs, endMs);
    return readUsage(record, startMs, endMs);
  } catch (reason) {
    logFailure('reading the usage statistics')(reason);
    return null;
  }
}

/** The phone's use in a window of at most 26 hours. Null if it cannot be read. */
export async function readScreenTimeDay(startMs: number, endMs: number): Promise<UsageDay | null> {
  return (await readWindow(startMs, endMs))?.day ?? null;
}

/** The same window as rows by hour and application. Not used by a screen yet. */
export async function readHourlyUsage(startMs: number, endMs: number): Promise<UsageRow[] | null> {
  return (await readWindow(startMs, endMs))?.rows ?? null;
}

/** Not used by a screen yet. */
export { readScreenTimeDay as readDailyUsage };

import { usageStatistics } from '@/platform/usage-statistics';
import { readUsage, type UsageDay, type UsageRow } from './usage-day';

const LONGEST_WINDOW_MS = 93_600_000;

async function readWindow(startMs: number, endMs: number) {
  const isSound = startMs >= 0 && startMs < endMs && endMs - startMs <= LONGEST_WINDOW_MS;
  if (!isSound) return null;
  try {
    const record = await (await usageStatistics.load())?.readDayAsync(startMs, endMs);
    return readUsage(record, startMs, endMs);
  } catch {
    return null;
  }
}

/** What the phone recorded between two instants; null when it cannot tell. */
export async function readScreenTimeDay(startMs: number, endMs: number): Promise<UsageDay | null> {
  return (await readWindow(startMs, endMs))?.day ?? null;
}

/** The same reading, hour by hour and application by application. */
export async function readHourlyUsage(startMs: number, endMs: number): Promise<UsageRow[] | null> {
  return (await readWindow(startMs, endMs))?.rows ?? null;
}

export { readScreenTimeDay as readDailyUsage };

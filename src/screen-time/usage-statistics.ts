import { usageStatistics } from '@/platform/usage-statistics';
import { readUsage, type UsageDay } from './usage-day';

const LONGEST_WINDOW_MS = 93_600_000;

/** What the phone recorded between two instants; null when it cannot tell. */
export async function readScreenTimeDay(startMs: number, endMs: number): Promise<UsageDay | null> {
  const isSound = startMs >= 0 && startMs < endMs && endMs - startMs <= LONGEST_WINDOW_MS;
  if (!isSound) return null;
  try {
    const record = await (await usageStatistics.load())?.readDayAsync(startMs, endMs);
    return readUsage(record, startMs, endMs);
  } catch {
    return null;
  }
}

import { z } from 'zod';
import { ApiError, isApiError } from '@/api/api-error';
import { postProgress } from '@/api/progress';
import type { ProgressEntry } from '@/api/progress-schemas';
import { contentHash } from '@/store/content-hash';
import { progressCursorKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';

const PROGRESS_BATCH_SIZE = 60;
const SYNC_TIMEOUT_MS = 20_000;

/** What the server has accepted: the hash of each day, and when it last took one. */
const progressCursor = ownerRecord(
  progressCursorKey,
  z.object({
    sent: z.record(z.string(), z.string()).catch({}),
    lastSyncAt: z.string().nullable().catch(null),
  }),
);

/** What one upload of daily progress came to. */
export type ProgressPushResult = {
  sent: number;
  /** Days whose content the server already has. */
  skipped: number;
  /** Days left over because a batch failed. */
  remaining: number;
  error: ApiError | null;
};

/** Sends the days that the server has not accepted as they are now. */
export async function pushProgress(
  store: Store,
  ownerId: string,
  days: readonly ProgressEntry[],
  now: Date,
): Promise<ProgressPushResult> {
  const cursor = await readRecord(store, progressCursor(ownerId));
  const queue = days
    .map((day) => ({ day, hash: contentHash(day) }))
    .filter(({ day, hash }) => cursor?.sent[day.date] !== hash);

  let sent = 0;
  let error: ApiError | null = null;
  while (sent < queue.length && !error) {
    const batch = queue.slice(sent, sent + PROGRESS_BATCH_SIZE);
    try {
      const options = { expectedOwnerId: ownerId, timeoutMs: SYNC_TIMEOUT_MS };
      await postProgress(
        batch.map(({ day }) => day),
        options,
      );
      sent += batch.length;
    } catch (reason) {
      error = isApiError(reason) ? reason : new ApiError('client');
    }
  }

  if (sent > 0) {
    const accepted = queue.slice(0, sent).map(({ day, hash }) => [day.date, hash]);
    await changeRecord(store, progressCursor(ownerId), (known) => ({
      sent: { ...known?.sent, ...Object.fromEntries(accepted) },
      lastSyncAt: now.toISOString(),
    }));
  }
  return { sent, skipped: days.length - queue.length, remaining: queue.length - sent, error };
}

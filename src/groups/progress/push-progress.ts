import { ApiError, isApiError } from '@/api/api-error';
import { postProgress } from '@/api/progress';
import { contentHash } from '@/store/content-hash';
import { type CursorStorage, createMemoryCursorStorage } from './progress-cursor';
import { assertOnlyAllowedFields, buildProgressEntry, type ProgressDay } from './progress-entry';

const PROGRESS_BATCH_SIZE = 60;
/** The server's limit for one request. */
const LARGEST_BATCH = 370;
const SYNC_TIMEOUT_MS = 20_000;

/** Outcome of one upload, counted in days. */
export type ProgressPushResult = {
  sent: number;
  /** Unchanged since the server accepted them. */
  skipped: number;
  /** Not sent, because a batch failed. */
  remaining: number;
  error: ApiError | null;
};

type ProgressPush = {
  ownerId: string;
  days: readonly ProgressDay[];
  timezone: string;
  engineVersion: string;
  /** Remembers what the server has accepted; without it, all days are sent. */
  storage?: CursorStorage;
  /** Also sends unchanged days. */
  force?: boolean;
  batchSize?: number;
  now?: Date;
  signal?: AbortSignal;
};

/**
 * Uploads days in batches, without those that the server has already accepted as they are. Days from
 * `buildProgressDays` are always sent, since their `deviceUpdatedAt` is the time of the upload.
 */
export async function pushProgress({
  ownerId,
  days,
  timezone,
  engineVersion,
  storage = createMemoryCursorStorage(),
  force = false,
  batchSize = PROGRESS_BATCH_SIZE,
  now = new Date(),
  signal,
}: ProgressPush): Promise<ProgressPushResult> {
  const cursor = await storage.read(ownerId);
  const queue = days
    .map((day) => buildProgressEntry(day, { timezone, engineVersion, now }))
    .map((entry) => ({ entry, hash: contentHash(entry) }))
    .filter(({ entry, hash }) => force || cursor.sent[entry.date] !== hash);
  const size = Math.max(1, Math.min(batchSize, LARGEST_BATCH));

  let sent = 0;
  let error: ApiError | null = null;
  while (sent < queue.length && !error) {
    const batch = queue.slice(sent, sent + size).map(({ entry }) => entry);
    try {
      assertOnlyAllowedFields(batch);
      await postProgress(batch, { expectedOwnerId: ownerId, timeoutMs: SYNC_TIMEOUT_MS, signal });
      sent += batch.length;
    } catch (reason) {
      error = isApiError(reason) ? reason : new ApiError('client');
    }
  }

  if (sent > 0) {
    const accepted = queue.slice(0, sent).map(({ entry, hash }) => [entry.date, hash]);
    await storage.write(ownerId, {
      sent: { ...cursor.sent, ...Object.fromEntries(accepted) },
      lastSyncAt: now.toISOString(),
    });
  }
  return { sent, skipped: days.length - queue.length, remaining: queue.length - sent, error };
}

import { logFailure } from '@/platform/log-failure';
import { MINUTE_MS } from '@/platform/time-units';
import type { OwnerScope } from '@/screen/owner-scope';
import { timeZoneOfPhone } from '@/store/days';
import { SCORING_RULESET_VERSION } from '@/store/scoring';
import type { Store } from '@/store/types';
import { createStoreCursorStorage } from './progress-cursor';
import { buildProgressDays } from './progress-days';
import { type ProgressPushResult, pushProgress } from './push-progress';

const PROGRESS_SYNC_MIN_INTERVAL_MS = MINUTE_MS;

export type UploadScope = Pick<OwnerScope, 'store' | 'ownerId' | 'isDemo' | 'isEnabled' | 'signal'>;

/** Uploads the owner's days to the league, one upload at a time. */
export function createProgressUpload(
  scope: () => UploadScope,
  onResult: (result: ProgressPushResult) => void,
) {
  let startedAt = Number.NEGATIVE_INFINITY;
  let running: Promise<boolean> | null = null;

  async function upload(store: Store, ownerId: string): Promise<boolean> {
    const { signal } = scope();
    const now = new Date();
    // The interval begins with the start of an upload, also of one that fails: what is entered
    // meanwhile goes out with the next.
    startedAt = now.getTime();
    const days = await buildProgressDays(store, ownerId, now);
    if (signal.aborted) return false;
    const result = await pushProgress({
      ownerId,
      days,
      timezone: timeZoneOfPhone(),
      engineVersion: SCORING_RULESET_VERSION,
      storage: createStoreCursorStorage(store),
      now,
      signal,
    });
    onResult(result);
    return !result.error;
  }

  /** Milliseconds until the next upload may start without `force`. */
  const remainingWait = () => startedAt + PROGRESS_SYNC_MIN_INTERVAL_MS - Date.now();

  return {
    remainingWait,
    /**
     * Resolves with false when days are left over. During an upload, it waits for that one, and then,
     * with `force`, sends what was entered meanwhile.
     */
    async syncProgress({ force = false }: { force?: boolean } = {}): Promise<boolean> {
      if (force) await running;
      const { store, ownerId, isDemo, isEnabled } = scope();
      // A store that is only in memory lacks the days before this start.
      if (isDemo || !isEnabled || !store.keepsRecords) return true;
      if (!running && (force || remainingWait() <= 0)) {
        running = upload(store, ownerId)
          .catch((reason: unknown) => {
            logFailure('uploading progress to the league')(reason);
            return false;
          })
          .finally(() => {
            running = null;
          });
      }
      return running ?? true;
    },
  };
}

import type { OwnerScope } from '@/screen/owner-scope';
import { timeZoneOfPhone } from '@/store/days';
import { SCORING_RULESET_VERSION } from '@/store/scoring';
import type { Store } from '@/store/types';
import { createStoreCursorStorage } from './progress-cursor';
import { buildProgressDays } from './progress-days';
import { type ProgressPushResult, pushProgress } from './push-progress';

const PROGRESS_SYNC_MIN_INTERVAL_MS = 60_000;

export type UploadScope = Pick<OwnerScope, 'store' | 'accountOwnerId' | 'isOpen'>;

/** Sends the owner's days to the league, one upload at a time. */
export function createProgressUpload(
  scope: () => UploadScope,
  show: (result: ProgressPushResult) => void,
) {
  let startedAt = Number.NEGATIVE_INFINITY;
  let running: Promise<boolean> | null = null;

  async function upload(store: Store, ownerId: string): Promise<boolean> {
    const now = new Date();
    // Counted from its start, and also when it fails: what is entered meanwhile waits for the next.
    startedAt = now.getTime();
    const days = await buildProgressDays(store, ownerId, now);
    if (!scope().isOpen()) return false;
    const result = await pushProgress({
      ownerId,
      days,
      timezone: timeZoneOfPhone(),
      engineVersion: SCORING_RULESET_VERSION,
      storage: createStoreCursorStorage(store),
      now,
    });
    show(result);
    return !result.error;
  }

  function remainingWait() {
    const passed = Date.now() - startedAt;
    // Somebody has set the clock back.
    return passed < 0 ? 0 : PROGRESS_SYNC_MIN_INTERVAL_MS - passed;
  }

  return {
    /** How long until an upload may start that nobody has asked for. */
    remainingWait,
    /** False when days are left over. Whoever calls during an upload waits for that one. */
    async syncProgress({ force = false }: { force?: boolean } = {}): Promise<boolean> {
      const { store, accountOwnerId } = scope();
      // A store that keeps nothing knows nothing of the past either.
      if (!accountOwnerId || !store.keepsRecords) return true;
      if (!running && (force || remainingWait() <= 0)) {
        running = upload(store, accountOwnerId)
          .catch(() => false)
          .finally(() => {
            running = null;
          });
      }
      return running ?? true;
    },
  };
}

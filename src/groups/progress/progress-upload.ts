import type { OwnerScope } from '@/screen/owner-scope';
import { contentHash } from '@/store/content-hash';
import type { Store } from '@/store/types';
import { buildProgressDays } from './progress-days';
import { type ProgressPushResult, pushProgress } from './push-progress';

const MIN_INTERVAL_MS = 60_000;

export type UploadScope = Pick<OwnerScope, 'store' | 'accountOwnerId' | 'isOpen'>;

/** Sends the owner's days to the league, one upload at a time. */
export function createProgressUpload(
  scope: () => UploadScope,
  show: (result: ProgressPushResult) => void,
) {
  let startedAt = Number.NEGATIVE_INFINITY;
  let running: Promise<boolean> | null = null;
  let latest = { content: '', at: '' };

  async function upload(store: Store, ownerId: string): Promise<boolean> {
    const now = new Date();
    const days = await buildProgressDays(store, ownerId, now);
    if (!scope().isOpen()) return false;
    // All days carry the moment that brought news: then the server gets all of them again, and
    // whatever it lost meanwhile, or nothing.
    const content = contentHash(days);
    if (latest.content !== content) latest = { content, at: now.toISOString() };
    const deviceUpdatedAt = latest.at;
    const entries = days.map((day) => ({ ...day, deviceUpdatedAt }));
    const result = await pushProgress(store, ownerId, entries, now);
    if (result.sent === 0 && !result.error) return true;
    startedAt = now.getTime();
    show(result);
    return !result.error;
  }

  function remainingWait() {
    const passed = Date.now() - startedAt;
    // Somebody has set the clock back.
    return passed < 0 ? 0 : MIN_INTERVAL_MS - passed;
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

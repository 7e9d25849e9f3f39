import type { Store } from '@/store/types';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { waitForSleepOperation } from '../operations';
import { endNightRecordings } from '../sound/night-recording';
import { appendEpochs } from './record/active-night';
import type { NightRef } from './record/active-night-record';

const NIGHT_CAPTURE_WAIT_MS = 5000;

const captures = new Map<string, Promise<void>>();

async function capture(
  store: Store,
  night: NightRef,
  stopAndRead: () => Promise<readonly ActivityEpoch[]>,
) {
  const results = await Promise.allSettled([
    endNightRecordings(night.ownerId),
    stopAndRead().then((epochs) => appendEpochs(store, night, epochs)),
  ]);
  const failure = results.find((result) => result.status === 'rejected');
  if (failure) throw failure.reason;
}

/**
 * Stops all measuring, and adds to the night what was measured last: to be called before a night is
 * finished or cancelled. It can be repeated: what was added is not added twice. A timeout ends the
 * wait and not the work, which a further call joins.
 */
export function captureNightEnd(
  store: Store,
  night: NightRef,
  stopAndRead: () => Promise<readonly ActivityEpoch[]>,
  wait = NIGHT_CAPTURE_WAIT_MS,
): Promise<void> {
  const name = `${night.ownerId}:${night.startedAt}`;
  const running =
    captures.get(name) ?? capture(store, night, stopAndRead).finally(() => captures.delete(name));
  captures.set(name, running);
  return waitForSleepOperation(running, wait);
}

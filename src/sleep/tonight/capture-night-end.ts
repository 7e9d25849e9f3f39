import type { Store } from '@/store/types';
import { appendEpochs } from '../active-night/active-night';
import type { NightRef } from '../active-night/active-night-record';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { waitForSleepOperation } from '../operations';
import { endNightRecordings } from '../sound/night-recording';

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
 * Stops the sensors and adds their last data to the night. Call it before a night is finished or
 * cancelled. It can be repeated: no data is added twice. After a timeout the capture goes on, and the
 * next call joins it.
 */
export function captureNightEnd(
  store: Store,
  night: NightRef,
  stopAndRead: () => Promise<readonly ActivityEpoch[]>,
  wait = NIGHT_CAPTURE_WAIT_MS,
): Promise<void> {
  const key = `${night.ownerId}:${night.startedAt}`;
  const running =
    captures.get(key) ?? capture(store, night, stopAndRead).finally(() => captures.delete(key));
  captures.set(key, running);
  return waitForSleepOperation(running, wait);
}

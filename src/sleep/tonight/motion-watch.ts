import type { Store } from '@/store/types';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { createSleepSampler } from '../measure/sleep-sampler';
import { waitForSleepOperation } from '../operations';
import { appendEpochs } from './record/active-night';
import type { NightName } from './record/active-night-record';

const CLEARING_WAIT_MS = 1500;

/** Writes down how the phone is moved, minute by minute, while a night runs. */
export function createMotionWatch(store: Store) {
  const sampler = createSleepSampler();
  let stop: (() => void) | null = null;
  /** Rises whenever something else is wanted: what began before is void. */
  let wish = 0;

  let unwritten: ActivityEpoch[] = [];
  let writing: Promise<void> | null = null;

  /** Minutes that come while others are written are written together. */
  async function write(night: NightName) {
    while (unwritten.length > 0) {
      const epochs = unwritten;
      unwritten = [];
      // What cannot be written now is read once more at the end of the night.
      await appendEpochs(store, night, epochs).catch(() => undefined);
    }
    writing = null;
  }

  /** The phone's own module goes on measuring by itself. Resolves when every minute is written. */
  async function leave(): Promise<void> {
    wish += 1;
    stop?.();
    stop = null;
    await writing;
  }

  return {
    leave,

    /** Whether the night is measured from now on; null when that was no longer wanted. */
    async begin({ ownerId, startedAt }: NightName, resumeOnly: boolean): Promise<boolean | null> {
      if (stop) return true;
      wish += 1;
      const begun = wish;
      const isCurrent = () => begun === wish;
      const night = { ownerId, startedAt };
      const end = await sampler.start(
        (epochs) => {
          unwritten.push(...epochs);
          writing ??= write(night);
        },
        { ...night, resumeOnly, isCurrent },
      );
      if (!isCurrent()) {
        end?.();
        return null;
      }
      stop = end;
      return end !== null;
    },

    stopAndRead: (night: NightName) => sampler.stopAndRead(night),

    /** Once the record has everything, or nothing is wanted of it. */
    async forget(night: NightName): Promise<void> {
      await waitForSleepOperation(sampler.clearStored(night), CLEARING_WAIT_MS).catch(
        () => undefined,
      );
    },
  };
}

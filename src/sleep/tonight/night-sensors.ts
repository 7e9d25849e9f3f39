import { createLatestTask } from '@/platform/latest-task';
import type { DateKey } from '@/store/days';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { forgetMotion, measureMotion, stopMotion } from '../measure/motion-sensor';
import { waitForSleepOperation } from '../operations';
import { endNightRecordings, followRecording, recordNight } from '../sound/night-recording';
import { captureNightEnd } from './capture-night-end';
import type { NightDeps, NightState } from './night-state';
import { appendEpochs } from './record/active-night';
import type { NightRef } from './record/active-night-record';
import { cancelNight } from './record/finish-night';
import type { RunningNight, Tonight } from './tonight';

const FORGETTING_WAIT_MS = 1500;

/** Measures how the phone is moved in a night, and records what it hears. */
export function createNightSensors({ store }: NightDeps, { current, update }: NightState) {
  const measuring = createLatestTask();
  let isMeasuring = false;
  let unwritten: ActivityEpoch[] = [];
  let writing: Promise<void> | null = null;

  /** Minutes that come while others are written are written together. */
  async function write(night: NightRef) {
    while (unwritten.length > 0) {
      const epochs = unwritten;
      unwritten = [];
      // What cannot be written now is read once more at the end of the night.
      await appendEpochs(store, night, epochs).catch(() => undefined);
    }
    writing = null;
  }

  /** The phone's own module goes on measuring by itself. Resolves when every minute is written. */
  async function disconnect(): Promise<void> {
    measuring.cancel();
    isMeasuring = false;
    await writing;
  }

  /** Stops everything; what was measured last is in the record then. */
  function stop(night: RunningNight): Promise<void> {
    const disconnected = disconnect();
    return captureNightEnd(store, night, async () => {
      await disconnected;
      return stopMotion(night);
    });
  }

  function showStopped({ startedAt }: RunningNight) {
    if (current().night?.startedAt === startedAt) update({ recording: 'ended-early' });
  }

  /** Once the record has everything, or nothing is wanted of it. */
  async function forget(night: NightRef): Promise<void> {
    await waitForSleepOperation(forgetMotion(night), FORGETTING_WAIT_MS).catch(() => undefined);
  }

  return {
    disconnect,
    stop,
    forget,

    /**
     * Whether the night is measured from now on; null when that was no longer wanted. With
     * `resumeOnly` the phone goes on with what was begun, and begins nothing.
     */
    async measure(
      { ownerId, startedAt }: NightRef,
      { resumeOnly = false } = {},
    ): Promise<boolean | null> {
      if (isMeasuring) return true;
      const night = { ownerId, startedAt };
      const signal = measuring.start();
      const onEpochs = (epochs: ActivityEpoch[]) => {
        unwritten.push(...epochs);
        writing ??= write(night);
      };
      const hasBegun = await measureMotion(night, onEpochs, { resumeOnly, signal });
      if (signal.aborted) return null;
      isMeasuring = hasBegun;
      return hasBegun;
    },

    /** An earlier recording goes on without a screen, but is cut off with its process. */
    findRecording: (night: RunningNight): Tonight['recording'] =>
      followRecording(night, () => showStopped(night)) ? 'runs' : 'paused',

    async record(night: RunningNight): Promise<Tonight['recording']> {
      const onStopped = () => showStopped(night);
      const answer = await recordNight(store, night, onStopped).catch(() => 'unavailable');
      if (answer === 'no-night') return null;
      return answer === 'started' ? 'runs' : 'refused';
    },

    /** The answer is the day of a night that was stored before it could be taken back. */
    async discard(night: RunningNight): Promise<DateKey | null> {
      const stopped = stop(night).catch(() => undefined);
      try {
        // Somebody may close the application while the sensors stop.
        return await cancelNight(store, night);
      } finally {
        await stopped;
        // Nobody is recorded for a night that is not wanted, also when the microphone hung before.
        void endNightRecordings(night.ownerId).catch(() => undefined);
        void forget(night);
      }
    },
  };
}

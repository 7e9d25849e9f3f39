import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import type { DateKey } from '@/store/days';
import { appendEpochs } from '../active-night/active-night';
import type { NightRef } from '../active-night/active-night-record';
import type { ActivityEpoch } from '../measure/activity-epochs';
import { forgetMotion, measureMotion, stopMotion } from '../measure/motion-sensor';
import { waitForSleepOperation } from '../operations';
import { endNightRecordings, followRecording, recordNight } from '../sound/night-recording';
import { captureNightEnd } from './capture-night-end';
import type { NightDeps, NightState } from './night-state';
import { cancelNight } from './record/commit-finished-night';
import type { RunningNight, Tonight } from './tonight';

const FORGETTING_WAIT_MS = 1500;

/** Controls the motion sensor and the microphone of a night. */
export function createNightSensors({ store }: NightDeps, { current, update }: NightState) {
  const measuring = createLatestTask();
  let isMeasuring = false;
  let unsavedEpochs: ActivityEpoch[] = [];
  let saving: Promise<void> | null = null;

  /** Epochs that arrive during a write are saved together in the next one. */
  async function save(night: NightRef) {
    while (unsavedEpochs.length > 0) {
      const epochs = unsavedEpochs;
      unsavedEpochs = [];
      // The module returns all epochs again at the end of the night.
      await appendEpochs(store, night, epochs).catch(logFailure('saving the motion of a night'));
    }
    saving = null;
  }

  /** Ends the delivery of epochs; the native module goes on measuring. Resolves once all are saved. */
  async function disconnect(): Promise<void> {
    measuring.cancel();
    isMeasuring = false;
    await saving;
  }

  /** Stops the sensors and saves their last data. */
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

  /** Deletes the module's copy of the motion data. */
  async function forget(night: NightRef): Promise<void> {
    await waitForSleepOperation(forgetMotion(night), FORGETTING_WAIT_MS).catch(
      logFailure('deleting the motion data of a night'),
    );
  }

  return {
    disconnect,
    stop,
    forget,

    /**
     * Whether the night is being measured; null if the request was superseded. `resumeOnly` attaches to
     * a running session and starts no new one.
     */
    async measure(
      { ownerId, startedAt }: NightRef,
      { resumeOnly = false } = {},
    ): Promise<boolean | null> {
      if (isMeasuring) return true;
      const night = { ownerId, startedAt };
      const signal = measuring.start();
      const onEpochs = (epochs: ActivityEpoch[]) => {
        unsavedEpochs.push(...epochs);
        saving ??= save(night);
      };
      const hasStarted = await measureMotion(night, onEpochs, { resumeOnly, signal });
      if (signal.aborted) return null;
      isMeasuring = hasStarted;
      return hasStarted;
    },

    /** A recording outlives the screens, but not the process: then it is "paused". */
    findRecording: (night: RunningNight): Tonight['recording'] =>
      followRecording(night, () => showStopped(night)) ? 'runs' : 'paused',

    async record(night: RunningNight): Promise<Tonight['recording']> {
      const onStopped = () => showStopped(night);
      const answer = await recordNight(store, night, onStopped).catch((reason) => {
        logFailure('recording a night')(reason);
        return 'unavailable';
      });
      if (answer === 'no-night') return null;
      return answer === 'started' ? 'runs' : 'refused';
    },

    /** Cancels the night. Returns its date if it was already stored, and stays. */
    async discard(night: RunningNight): Promise<DateKey | null> {
      const stopped = stop(night).catch(logFailure('stopping the sensors of a cancelled night'));
      try {
        // Not after the sensors stopped: the application may be closed before.
        return await cancelNight(store, night);
      } finally {
        await stopped;
        // Once more, in case that stopping the microphone failed.
        void endNightRecordings(night.ownerId).catch(logFailure('ending a cancelled recording'));
        void forget(night);
      }
    },
  };
}

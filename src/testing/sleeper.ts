import { createLatestTask } from '@/platform/latest-task';
import { appendEpochs, getActiveNight, startNight } from '@/sleep/active-night/active-night';
import type { NightRef } from '@/sleep/active-night/active-night-record';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { measureMotion, stopMotion } from '@/sleep/measure/motion-sensor';
import { processPendingNightFinalization } from '@/sleep/sound/analysis/analyze-next-night';
import { readPendingNightFinalization } from '@/sleep/sound/analysis/finalization-queue';
import { recordNight } from '@/sleep/sound/night-recording';
import { captureNightEnd } from '@/sleep/tonight/capture-night-end';
import { commitFinishedNight } from '@/sleep/tonight/record/commit-finished-night';
import type { Store } from '@/store/types';

export const SLEEPER = 'dana';

/** Simulates a user's actions on the sleep screen, without rendering it. */
export function createSleeper(store: Store) {
  const measuring = createLatestTask();

  async function measure(night: NightRef, resumeOnly: boolean) {
    const options = { resumeOnly, signal: measuring.start() };
    await measureMotion(night, (epochs) => void appendEpochs(store, night, epochs), options);
    await recordNight(store, night);
  }

  return {
    async goodNight(): Promise<NightRef> {
      const night = { ownerId: SLEEPER, startedAt: Date.now() };
      await startNight(store, { ...night, alarm: DEFAULT_SLEEP_ALARM });
      await measure(night, false);
      return night;
    },

    /** Resumes measuring, as when the application is reopened during the night. */
    async reopen() {
      const night = await getActiveNight(store, SLEEPER);
      if (night) await measure(night, true);
    },

    /** Ends the current night, if there is one, and waits until its sounds are analysed. */
    async getUp() {
      const night = await getActiveNight(store, SLEEPER);
      if (night) {
        measuring.cancel();
        await captureNightEnd(store, night, () => stopMotion(night));
        const finish = { ...night, finishedAt: Date.now(), timeZone: 'Asia/Jerusalem' };
        await commitFinishedNight(store, finish);
      }
      while (await readPendingNightFinalization(store, SLEEPER))
        await processPendingNightFinalization(store, SLEEPER);
    },
  };
}

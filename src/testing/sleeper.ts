import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { createSleepSampler } from '@/sleep/measure/sleep-sampler';
import { resumeNightAudio } from '@/sleep/sound/night-recording';
import { processPendingNightFinalization } from '@/sleep/sound/process-night';
import { captureNightEnd } from '@/sleep/tonight/night-end';
import { appendEpochs, getActiveNight, startNight } from '@/sleep/tonight/record/active-night';
import type { NightName } from '@/sleep/tonight/record/active-night-record';
import { commitFinishedNight } from '@/sleep/tonight/record/finish-night';
import type { Store } from '@/store/types';

export const SLEEPER = 'dana';

/** Somebody who sleeps with the phone, and presses what there is to press. */
export function createSleeper(store: Store) {
  const sampler = createSleepSampler();

  async function measure(night: NightName, resumeOnly: boolean) {
    const start = { ...night, resumeOnly };
    await sampler.start((epochs) => void appendEpochs(store, night, epochs), start);
    await resumeNightAudio(store, night);
  }

  return {
    async goodNight(): Promise<NightName> {
      const night = { ownerId: SLEEPER, startedAt: Date.now() };
      await startNight(store, { ...night, alarm: DEFAULT_SLEEP_ALARM });
      await measure(night, false);
      return night;
    },

    /** Opens the application in the midst of the night. */
    async look() {
      const night = await getActiveNight(store, SLEEPER);
      if (night) await measure(night, true);
    },

    /** Ends the night that runs, if one does, and waits until everything is told. */
    async getUp() {
      const night = await getActiveNight(store, SLEEPER);
      if (night) {
        await captureNightEnd(store, night, () => sampler.stopAndRead(night));
        const finish = { ...night, finishedAt: Date.now(), timeZone: 'Asia/Jerusalem' };
        await commitFinishedNight(store, finish);
      }
      while (await processPendingNightFinalization(store, SLEEPER));
    },
  };
}

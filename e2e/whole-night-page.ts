import { followPhoneClock } from '@/platform/pretend-phone/clock';
import { getNights } from '@/sleep/get-nights';
import { getNightSounds } from '@/sleep/sound/sound-store';
import { MemoryStore } from '@/store/memory-store';
import { createSleeper, SLEEPER } from '@/testing/sleeper';

followPhoneClock();

const store = new MemoryStore({
  read: (key) => localStorage.getItem(key),
  write: (key, text) => localStorage.setItem(key, text),
  remove: (key) => localStorage.removeItem(key),
});

export const open = () => store.init();
export const { goodNight, reopen, getUp } = createSleeper(store);

/** All stored nights, with the hours that contain snoring. */
export async function savedNights() {
  const nights = await getNights(store, SLEEPER, '2026-01-01', '2026-12-31');
  return Promise.all(
    nights.map(async ({ date, timeInBedMinutes, epochs, audioAnalysis }) => {
      const sounds = await getNightSounds(store, SLEEPER, date);
      const snores = sounds.filter(({ kind }) => kind === 'snore');
      return {
        date,
        inBed: timeInBedMinutes,
        measured: epochs.length,
        audio: audioAnalysis?.status,
        snored: [...new Set(snores.map(({ startAt }) => startAt.slice(0, 13)))],
      };
    }),
  );
}

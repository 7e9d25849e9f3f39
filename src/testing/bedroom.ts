import { vi } from 'vitest';
import type { Database } from '@/platform/database/types';
import type { ActivityEpoch } from '@/sleep/activity-epochs';
import { PrivateFolder } from './private-files';

export const SLEEPER = 'dana';
const MINUTE_MS = 60_000;

/** A phone on a mattress, whose clock stands still until somebody sleeps. */
export function prepareBedroom(bedtime: string) {
  const kept = new Map<string, string>();
  const files = new PrivateFolder();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
  });
  vi.stubGlobal('navigator', { storage: { getDirectory: async () => files } });
  vi.useFakeTimers({
    now: new Date(bedtime),
    toFake: ['Date', 'setTimeout', 'setInterval', 'clearTimeout', 'clearInterval'],
    shouldAdvanceTime: true,
  });
}

export function leaveBedroom() {
  vi.clearAllTimers();
  vi.useRealTimers();
  vi.unstubAllGlobals();
}

/** The application hardly gets a turn while somebody sleeps. */
export async function sleep(minutes: number) {
  const end = Date.now() + minutes * MINUTE_MS;
  while (Date.now() < end) {
    vi.setSystemTime(Math.min(end, Date.now() + 60 * MINUTE_MS) - MINUTE_MS);
    await vi.advanceTimersByTimeAsync(MINUTE_MS);
  }
}

/** Starts it as after its process has died: what was only in memory is gone. */
export async function startApplication(database: Database) {
  const now = Date.now();
  vi.clearAllTimers();
  vi.setSystemTime(now);
  vi.resetModules();
  const { SqliteStore } = await import('@/store/sqlite-store');
  const store = new SqliteStore({ open: async () => database });
  await store.init();
  const phone = {
    ...(await import('@/platform/pretend-phone/motion')),
    ...(await import('@/platform/pretend-phone/sound')),
    ...(await import('@/platform/pretend-phone/permissions')),
    ...(await import('@/platform/pretend-phone/app-state')),
    ...(await import('@/platform/pretend-phone/night-sessions')),
  };
  phone.permissions.set('microphone', 'granted');

  const { DEFAULT_SLEEP_ALARM: alarm } = await import('@/sleep/alarm/sleep-alarms');
  const night = {
    ...(await import('@/sleep/night/active-night')),
    ...(await import('@/sleep/night/finish-night')),
    ...(await import('@/sleep/night/night-end')),
    ...(await import('@/sleep/night/night-recording')),
    ...(await import('@/sleep/night/owner-recordings')),
    ...(await import('@/sleep/night/process-night')),
    ...(await import('@/sleep/night/motion/sleep-sampler')),
  };
  const sampler = night.createSleepSampler();

  async function measure(name: { ownerId: string; startedAt: number }, resumeOnly: boolean) {
    const keep = (epochs: ActivityEpoch[]) => void night.appendEpochs(store, name, epochs);
    await sampler.start(keep, { ...name, resumeOnly });
    await night.resumeNightAudio(store, name);
  }

  return {
    store,
    phone,
    night,

    async goodNight() {
      const name = { ownerId: SLEEPER, startedAt: Date.now() };
      await night.startNight(store, { ...name, alarm });
      await measure(name, false);
      return name;
    },

    /** Somebody looks at it in the midst of the night. */
    async look() {
      const active = await night.getActiveNight(store, SLEEPER);
      if (active) await measure(active, true);
    },

    /** Ends the night that runs, if one does, and waits until everything is told. */
    async getUp() {
      const active = await night.getActiveNight(store, SLEEPER);
      if (active) {
        await night.captureNightEnd(store, active, () => sampler.stopAndRead(active));
        const finish = { ...active, finishedAt: Date.now(), timeZone: 'Asia/Jerusalem' };
        await night.commitFinishedNight(store, finish);
      }
      while (await night.processPendingNightFinalization(store, SLEEPER));
    },
  };
}

export type Application = Awaited<ReturnType<typeof startApplication>>;

import { vi } from 'vitest';
import type { Database } from '@/platform/database/types';
import { MINUTE_MS } from '@/platform/time-units';
import { PrivateFolder } from './private-files';

/** Sets up a browser's storage, the time zone and fake timers, for tests that run whole nights. */
export function startNightSimulation(bedtime: string) {
  const kept = new Map<string, string>();
  const files = new PrivateFolder();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
  });
  vi.stubGlobal('navigator', { storage: { getDirectory: async () => files } });
  vi.stubEnv('TZ', 'Asia/Jerusalem');
  vi.useFakeTimers({
    now: new Date(bedtime),
    toFake: ['Date', 'setTimeout', 'setInterval', 'clearTimeout', 'clearInterval'],
    shouldAdvanceTime: true,
  });
}

export function endNightSimulation() {
  vi.clearAllTimers();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
}

/** Advances the clock in steps of an hour, as on a sleeping phone, where timers rarely run. */
export async function sleep(minutes: number) {
  const end = Date.now() + minutes * MINUTE_MS;
  while (Date.now() < end) {
    vi.setSystemTime(Math.min(end, Date.now() + 60 * MINUTE_MS) - MINUTE_MS);
    await vi.advanceTimersByTimeAsync(MINUTE_MS);
  }
}

/** Starts the application in a new process: modules are loaded anew, without their state. */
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

  const { createSleeper } = await import('./sleeper');
  return { store, phone, ...createSleeper(store) };
}

export type Application = Awaited<ReturnType<typeof startApplication>>;

// @vitest-environment jsdom
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { recordingsChange } from '@/sleep/sound/night-recordings';
import { MemoryStore } from '@/store/memory-store';
import type { StepsBackgroundConfig } from './background-steps-config';

let store: MemoryStore;
const getStore = vi.fn(async () => store);
vi.mock('@/store/get-store', () => ({ getStore }));
vi.mock('@/platform/files', () => import('@/testing/memory-files'));

const KEY = 'steps.background.v2';
const config: StepsBackgroundConfig = {
  ownerId: 'dana',
  stepsTarget: 8000,
  androidSource: 'phone',
  notificationsEnabled: true,
  hideContentOnLockScreen: false,
};

/** Loads the modules again, as in a new process. The phone and the record keep their state. */
async function startProcess() {
  vi.resetModules();
  const steps = await import('./background-steps');
  const { saveToken, clearToken } = await import('@/api/token-store');
  const { stepRecorderService } = await import('@/platform/pretend-phone');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  return { ...steps, saveToken, clearToken, phone, recorder: await stepRecorderService.load() };
}
type Process = Awaited<ReturnType<typeof startProcess>>;

const stored = async () => JSON.parse((await store.get('app_meta', KEY))?.value ?? 'null');
const samples = () => store.all('health_sample');
const shown = ({ phone }: Process) => phone.notifications.entries().map(({ body }) => body);

// Loads the modules before the first test, which could time out on a busy machine.
beforeAll(async () => {
  await startProcess();
}, 60_000);

/** Dana is signed in, and the phone has counted her steps since yesterday. */
beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-09T08:00:00Z') });
  const { phone, recorder, saveToken } = await startProcess();
  await saveToken('token-of-dana');
  phone.permissions.set('notifications', 'granted');
  phone.permissions.set('activity', 'granted');
  await recorder?.startAsync('dana', 'Asia/Jerusalem');
  phone.steps.forget();
  phone.steps.walk(3000);
  vi.setSystemTime(new Date('2026-03-10T08:00:00Z'));
  phone.steps.walk(1500);
  vi.setSystemTime(new Date('2026-03-10T09:00:00Z'));
});

describe('configureStepsTask', () => {
  test('applies the newest of several calls', async () => {
    const { configureStepsTask, phone } = await startProcess();
    const answers = await Promise.all([
      configureStepsTask({ ...config, stepsTarget: 5000 }),
      configureStepsTask({ ...config, stepsTarget: 6000 }),
    ]);
    expect(answers).toEqual([false, true]);
    expect(await stored()).toMatchObject({ stepsTarget: 6000 });
    expect(phone.backgroundTasks.registered()).toEqual(['ovra-steps-refresh']);

    expect(await configureStepsTask(null)).toBe(true);
    expect(await stored()).toBeNull();
    expect(phone.backgroundTasks.registered()).toEqual([]);
  });

  test.each([
    { stepsTarget: 499 },
    { stepsTarget: 50_001 },
    { stepsTarget: 800.5 },
    { ownerId: ' ' },
  ])('rejects %o, and keeps the previous configuration without its task', async (fault) => {
    const { configureStepsTask, runPersistedStepsTask, phone } = await startProcess();
    await configureStepsTask(config);
    await expect(configureStepsTask({ ...config, ...fault })).rejects.toThrow(
      'Invalid step background configuration',
    );
    expect(await stored()).toMatchObject(config);
    expect(phone.backgroundTasks.registered()).toEqual([]);
    expect(await runPersistedStepsTask()).toBeNull();
  });

  test('keeps the previous configuration when writing fails', async () => {
    const { configureStepsTask } = await startProcess();
    await configureStepsTask(config);
    vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
    await expect(configureStepsTask({ ...config, stepsTarget: 900 })).rejects.toThrow('disk full');
    expect(await stored()).toMatchObject(config);
  });

  test('stores the configuration but no task when the phone restricts background work', async () => {
    const { configureStepsTask, phone } = await startProcess();
    phone.backgroundTasks.restrict(true);
    expect(await configureStepsTask(config)).toBe(false);
    expect(await stored()).toMatchObject(config);
  });
});

describe('the task', () => {
  test('imports the missed days and shows today in a process of its own', async () => {
    await (await startProcess()).configureStepsTask(config);
    const process = await startProcess();
    await process.phone.backgroundTasks.run('ovra-steps-refresh');
    expect((await samples()).map(({ value }) => value)).toEqual([3000, 1500]);
    expect(shown(process)).toEqual([
      `1,500 ${he.common.of} 8,000 · 19% · ${he.health.androidRecorderSource}`,
    ]);
  });

  test('shows the day of the phone after a change of time zone', async () => {
    await (await startProcess()).configureStepsTask(config);
    vi.stubEnv('TZ', 'Pacific/Auckland');
    vi.setSystemTime(new Date('2026-03-10T12:00:00Z'));
    const process = await startProcess();
    process.phone.steps.walk(40);
    vi.setSystemTime(new Date('2026-03-10T12:10:00Z'));
    await process.phone.backgroundTasks.run('ovra-steps-refresh');
    vi.unstubAllEnvs();
    expect(shown(process)[0]).toMatch(/^40 /);
  });

  test('keeps its configuration and notification when a start changes nothing', async () => {
    await (await startProcess()).configureStepsTask(config);
    await (await startProcess()).runPersistedStepsTask();
    const known = await stored();
    const next = await startProcess();
    expect(await next.configureStepsTask(config)).toBe(true);
    expect(await stored()).toEqual(known);
    expect(shown(next)).toHaveLength(1);
    expect(await next.runPersistedStepsTask()).toBe(1500);

    await next.configureStepsTask({ ...config, stepsTarget: 9000 });
    expect(shown(next)).toEqual([]);
  });

  test('waits for a configuration that is being written', async () => {
    const process = await startProcess();
    await process.configureStepsTask(config);
    const configured = process.configureStepsTask({ ...config, stepsTarget: 1500 });
    expect(await process.runPersistedStepsTask()).toBe(1500);
    expect(await configured).toBe(true);
    expect(shown(process)[0]).toContain('100%');
  });

  test('ignores a configuration that another process wrote since', async () => {
    const { configureStepsTask, runPersistedStepsTask } = await startProcess();
    await configureStepsTask(config);
    const row = await store.get('app_meta', KEY);
    await configureStepsTask({ ...config, stepsTarget: 9000 });
    if (row) await store.upsert('app_meta', row);
    expect(await runPersistedStepsTask()).toBeNull();
  });

  test('deletes expired recordings of nights while nobody opens the application', async () => {
    await (await startProcess()).configureStepsTask(config);
    const process = await startProcess();
    const { files } = await import('@/platform/files');
    const recordings = ['2026-03-09', '2026-03-10'].map((date) => ({
      date,
      uri: `file:///phone/cache/Audio/${date}.aac`,
    }));
    for (const { date, uri } of recordings) {
      await files.writeText(uri, 'snoring');
      const finishedAt = Date.parse(`${date}T07:00Z`);
      const segment = { uri, startedAt: finishedAt - 1000, durationMs: 1000 };
      await store.change([recordingsChange({ ownerId: 'dana', date, finishedAt }, [segment])]);
    }
    await process.phone.backgroundTasks.run('ovra-steps-refresh');
    const sizes = await Promise.all(recordings.map(({ uri }) => files.size(uri)));
    expect(sizes).toEqual([null, 7]);
  });

  test('writes nothing when the owner signs out meanwhile', async () => {
    const process = await startProcess();
    await process.configureStepsTask(config);
    if (!process.recorder) throw new Error('The phone has no recorder');
    const readDays = process.recorder.readDaysAsync;
    vi.spyOn(process.recorder, 'readDaysAsync').mockImplementation(async (...range) => {
      await process.clearToken();
      return readDays(...range);
    });
    expect(await process.runPersistedStepsTask()).toBeNull();
    expect(await samples()).toEqual([]);
    expect(shown(process)).toEqual([]);
  });

  test('reads only today from Health Connect, and only with the background permission', async () => {
    const { configureStepsTask, runPersistedStepsTask, phone } = await startProcess();
    await configureStepsTask({ ...config, androidSource: 'health-connect' });
    phone.permissions.set('health-connect', 'granted');
    expect(await runPersistedStepsTask()).toBeNull();
    phone.permissions.set('health-connect-in-background', 'granted');
    expect(await runPersistedStepsTask()).toBe(1500);
    expect(await samples()).toHaveLength(1);
  });

  test('hides the number of the last visit after three hours when it cannot read a newer one', async () => {
    const process = await startProcess();
    const { showStepsNotification, hideStepsNotification } = await import('../steps-notification');
    await process.configureStepsTask({ ...config, androidSource: 'health-connect' });
    const until = new Date('2026-03-11T00:00:00Z');
    const morning = { steps: 1500, target: 8000, sourceNote: null, hideContentOnLockScreen: false };
    await showStepsNotification({ ...morning, until });
    vi.setSystemTime(new Date('2026-03-10T12:00:00Z'));
    await process.runPersistedStepsTask();
    expect(shown(process)[0]).toMatch(/^1,500 /);
    vi.setSystemTime(new Date('2026-03-10T12:15:00Z'));
    await process.runPersistedStepsTask();
    expect(shown(process)).toEqual([he.health.stepsNotificationPrivate]);

    // As if it were swiped away.
    await hideStepsNotification();
    await process.runPersistedStepsTask();
    expect(shown(process)).toEqual([]);
  });

  test('keeps a notification when they are switched off, and removes it on a day without steps', async () => {
    const process = await startProcess();
    const { showStepsNotification } = await import('../steps-notification');
    const until = new Date('2026-03-11T00:00:00Z');
    const one = { steps: 1, target: 2, sourceNote: null, hideContentOnLockScreen: false, until };
    const show = () => showStepsNotification(one);
    await process.configureStepsTask({ ...config, notificationsEnabled: false });
    await show();
    expect(await process.runPersistedStepsTask()).toBe(1500);
    expect(shown(process)).toEqual([`1 ${he.common.of} 2 · 50%`]);

    await process.recorder?.forgetOwnerAsync('dana');
    await store.removeWhere('health_sample', { ownerId: 'dana' });
    expect(await process.runPersistedStepsTask()).toBeNull();
    expect(shown(process)).toEqual([]);
  });
});

describe('ending all step tracking', () => {
  test('removes the configuration although the recorder fails', async () => {
    const { configureStepsTask, recorder } = await startProcess();
    await configureStepsTask(config);
    const { stopStepTrackingSession } = await import('../step-tracking');
    if (recorder) vi.spyOn(recorder, 'stopAsync').mockRejectedValue(new Error('busy'));
    await stopStepTrackingSession();
    expect(await stored()).toBeNull();
  });

  test('rejects when the steps of an owner could not be deleted', async () => {
    const { recorder } = await startProcess();
    const { forgetStepTrackingOwner } = await import('../step-tracking');
    if (!recorder) throw new Error('The phone has no recorder');
    const forget = vi.spyOn(recorder, 'forgetOwnerAsync');
    getStore.mockRejectedValueOnce(new Error('locked'));
    await expect(forgetStepTrackingOwner('dana')).rejects.toThrow('locked');
    expect(forget).not.toHaveBeenCalled();
    await forgetStepTrackingOwner('dana');
    expect(forget).toHaveBeenCalledWith('dana');
  });
});

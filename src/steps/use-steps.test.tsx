// @vitest-environment jsdom
import { setTimeout } from 'node:timers/promises';
import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { useRecordVersion } from '@/screen/use-record-version';
import { addBeverage } from '@/store/beverages';
import { MemoryStore } from '@/store/memory-store';
import { settingsWithOwnerPatch } from '@/store/owner-settings';
import { type AppSettings, DEFAULT_CONTAINERS, DEFAULT_SETTINGS } from '@/store/settings';
import type { Store } from '@/store/types';
import { phone } from '@/testing/phone';
import { hideStepsNotification } from './steps-notification';
import { useSteps } from './use-steps';

let store: Store;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const tray = () => phone().notifications.entries();

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T18:00:00Z') });
  store = new MemoryStore();
  await store.init();
  phone().equipment.install('health-connect');
  phone().permissions.set('notifications', 'granted');
  phone().permissions.set('health-connect', 'granted');
  phone().steps.forget();
  phone().steps.walk(6400);
});

/** Starts the application on the evening of 10 March, with the notification switched on. */
async function open() {
  let renders = 0;
  let record = new AbortController();
  const { result, rerender } = renderHook(
    ({ today }) => {
      renders += 1;
      const { signal } = record;
      const { version } = useRecordVersion('dana');
      const [settings, setSettings] = useState<AppSettings>({
        ...DEFAULT_SETTINGS,
        notifications: { ...DEFAULT_SETTINGS.notifications, hideContentOnLockScreen: false },
        androidStepSourceByOwner: { dana: 'health-connect' },
      });
      return useSteps({
        store,
        ownerId: 'dana',
        isDemo: false,
        signal,
        isEnabled: true,
        timeZone: 'Asia/Jerusalem',
        today,
        settings,
        version,
        stepsTarget: 8000,
        updateSettings: async (patch) => {
          signal.throwIfAborted();
          setSettings((known) => settingsWithOwnerPatch(known, patch, 'dana'));
        },
      });
    },
    { initialProps: { today: '2026-03-10' } },
  );
  await waitFor(() => expect(tray()[0]?.body).toContain('6,400'));
  const failDeletion = () => {
    record.abort();
    record = new AbortController();
    rerender({ today: '2026-03-10' });
  };
  return { steps: () => result.current, rerender, renders: () => renders, failDeletion };
}

test.each([
  {
    morning: 'the permission is gone',
    arrange: () => phone().permissions.set('health-connect', 'ask'),
  },
  { morning: 'there are no steps yet', arrange: () => undefined },
])('removes the notification of yesterday when $morning', async ({ arrange }) => {
  const { rerender } = await open();
  arrange();
  vi.setSystemTime(new Date('2026-03-11T05:00:00Z'));
  rerender({ today: '2026-03-11' });
  await waitFor(() => expect(tray()).toEqual([]));
});

test('shows the number again on return, and not for a drink logged in the background', async () => {
  await open();
  phone().application.leave();
  await hideStepsNotification();
  const [container] = DEFAULT_CONTAINERS;
  const timezone = 'Asia/Jerusalem';
  await act(() => addBeverage(store, { ownerId: 'dana', date: '2026-03-10', container, timezone }));
  await act(() => setTimeout(20));
  expect(tray()).toEqual([]);
  await act(async () => phone().application.open());
  await waitFor(() => expect(tray()[0]?.body).toContain('6,400'));
});

test('does not render after an import without new steps', async () => {
  const { steps, renders } = await open();
  const getStatus = vi.spyOn(steps().health, 'getStatus');
  const before = renders();
  vi.setSystemTime(new Date('2026-03-10T19:00:00Z'));
  phone().application.leave();
  await act(async () => phone().application.open());
  // An import reads the status at its beginning and at its end.
  await waitFor(() => expect(getStatus).toHaveBeenCalledTimes(2));
  await act(async () => void (await getStatus.mock.results[1]?.value));
  expect(renders()).toBe(before);

  await act(() => steps().syncHealth());
  expect(steps().healthStatus?.lastSyncAt).toBe('2026-03-10T19:00:00.000Z');
});

test('shows the time of the sync after a start without new steps', async () => {
  await open();
  cleanup();
  vi.setSystemTime(new Date('2026-03-10T19:00:00Z'));
  const { steps } = await open();
  await waitFor(() => expect(steps().healthStatus?.lastSyncAt).toBe('2026-03-10T19:00:00.000Z'));
});

test('stops and resumes counting when the permission has changed in the settings', async () => {
  phone().permissions.set('activity', 'granted');
  const { steps } = await open();
  await act(() => steps().selectAndroidStepSource('phone'));
  for (const state of ['ask', 'granted'] as const) {
    phone().application.leave();
    phone().permissions.set('activity', state);
    await act(async () => phone().application.open());
    await waitFor(() => expect(steps().stepSource.running).toBe(state === 'granted'));
  }
});

test('changes the source also after a deletion that failed', async () => {
  const { steps, failDeletion } = await open();
  failDeletion();
  await act(() => steps().selectAndroidStepSource('phone'));
  expect(steps().chosenStepSource.id).toBe('phone');
});

test('disconnects although Health Connect was uninstalled', async () => {
  const { steps } = await open();
  phone().equipment.remove('health-connect');
  await act(() => steps().stopStepCounting());
  expect(steps().healthStatus?.noteKey).toBe('health.status.providerMissing');
  expect(tray()).toEqual([]);
});

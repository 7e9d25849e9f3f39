// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import type { AppContextValue } from '@/screen/use-app';
import { addManualActivity } from '@/store/activities';
import { DEFAULT_TIMEZONE, startOfZonedDay } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { CONNECTED_STATUS } from '@/testing/health-status';
import { importSamples } from '@/testing/samples';
import { IDLE_STEP_SOURCE } from '../types';
import { HealthSourcesScreen } from './health-sources-screen';

const today = '2026-03-04';
const ownerId = 'owner-1';
const at = (hour: number) =>
  new Date(startOfZonedDay(today).getTime() + hour * 3_600_000).toISOString();

test.each([
  { activity: 'at the time of the steps', hour: 9.5, overlaps: true },
  { activity: 'at another time', hour: 17, overlaps: false },
])('warns about an activity entered by hand $activity: $overlaps', async ({ hour, overlaps }) => {
  const store = new MemoryStore();
  const source = { sourceId: 'watch', kind: 'watch', displayName: 'Watch', version: null } as const;
  const steps = { metric: 'steps', unit: 'count', value: 1200, source, revision: 1 } as const;
  const when = { startAt: at(9), endAt: at(10), receivedAt: at(10) };
  const sample = { ...steps, ...when, id: 'walk', sourceRecordId: 'walk', ownerId };
  await importSamples(store, [sample], DEFAULT_TIMEZONE);
  const activity = { ownerId, type: 'walk', startAt: at(hour), durationMinutes: 30 };
  await addManualActivity(store, { ...activity, timezone: DEFAULT_TIMEZONE });

  render(
    <TestApp app={{ store, today }}>
      <HealthSourcesScreen />
    </TestApp>,
  );
  await screen.findByText(new RegExp(counted(1200, 'steps')));
  expect(screen.queryByText(he.health.overlapTitle) !== null).toBe(overlaps);
});

const connected = { ...CONNECTED_STATUS, lastSyncAt: '2026-03-04T06:05:00Z' };

const { health, permissionsHub, uiSettings } = he;

test.each<{ what: string; app: Partial<AppContextValue>; shown: string[]; hidden: string[] }>([
  {
    what: 'a connected Health Connect',
    app: { healthStatus: connected },
    shown: [health.connectTitle, permissionsHub.title, uiSettings.yes, '08:05'],
    hidden: [health.providerMissingTitle],
  },
  {
    what: 'a missing Health Connect',
    app: {
      healthStatus: {
        ...connected,
        isLiveConnection: false,
        availability: 'provider-not-installed',
      },
    },
    shown: [health.providerMissingTitle, health.notAvailable, uiSettings.no],
    hidden: [health.connectTitle],
  },
  {
    what: 'live counting before the first movement',
    app: { stepSource: { ...IDLE_STEP_SOURCE, supported: true, running: true } },
    shown: [he.today.stepsWaiting],
    hidden: [permissionsHub.title, health.connectTitle],
  },
  {
    what: 'the demo profile',
    app: {
      session: { ownerId: 'owner-1', groupId: '', isDemo: true },
      healthStatus: { ...connected, adapterId: 'demo', availability: 'demo' },
    },
    shown: [health.demoAdapterBody],
    hidden: [health.androidSourceTitle, health.connectTitle, permissionsHub.title],
  },
])('shows the state of $what', async ({ app, shown, hidden }) => {
  render(
    <TestApp app={{ store: new MemoryStore(), today, ...app }}>
      <HealthSourcesScreen />
    </TestApp>,
  );
  for (const text of shown) expect(await screen.findAllByText(text)).not.toEqual([]);
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});

test('only the source that is not selected can be chosen', async () => {
  const selectAndroidStepSource = vi.fn(async () => undefined);
  render(
    <TestApp app={{ store: new MemoryStore(), today, selectAndroidStepSource }}>
      <HealthSourcesScreen />
    </TestApp>,
  );
  const chosen = await screen.findByRole('button', { name: health.androidSourceSelected });
  expect(chosen.getAttribute('aria-disabled')).toBe('true');
  fireEvent.click(screen.getByRole('button', { name: health.androidSourceChoose }));
  await waitFor(() => expect(selectAndroidStepSource).toHaveBeenCalledWith('phone'));
});

test('tells that disconnecting failed', async () => {
  const stopStepCounting = () => Promise.reject(new Error('no answer'));
  render(
    <TestApp app={{ store: new MemoryStore(), today, healthStatus: connected, stopStepCounting }}>
      <HealthSourcesScreen />
    </TestApp>,
  );
  fireEvent.click(await screen.findByRole('button', { name: health.disconnect }));
  await screen.findByText(health.disconnectFailed);
});

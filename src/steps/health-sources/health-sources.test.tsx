// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { addManualActivity } from '@/store/activities';
import { DEFAULT_TIMEZONE, startOfZonedDay } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { importSamples } from '@/testing/samples';
import type { HealthStatus } from '../types';
import { HealthSourcesScreen } from './health-sources-screen';

const today = '2026-03-04';
const ownerId = 'owner-1';
const at = (hour: number) =>
  new Date(startOfZonedDay(today).getTime() + hour * 3_600_000).toISOString();

test.each([
  { activity: 'at the time of the steps', hour: 9.5, overlaps: true },
  { activity: 'at another time', hour: 17, overlaps: false },
])('a written activity $activity is an overlap: $overlaps', async ({ hour, overlaps }) => {
  const store = new MemoryStore();
  const source = { sourceId: 'watch', kind: 'watch', displayName: 'Watch', version: null } as const;
  const steps = { metric: 'steps', unit: 'count', value: 1200, source, revision: 1 } as const;
  const when = { startAt: at(9), endAt: at(10), receivedAt: at(10) };
  const sample = { ...steps, ...when, id: 'walk', sourceRecordId: 'walk', ownerId };
  await importSamples(store, [sample], DEFAULT_TIMEZONE);
  const activity = { ownerId, type: 'walk', startAt: at(hour), durationMinutes: 30 };
  await addManualActivity(store, activity);

  render(
    <TestApp app={{ store, today }}>
      <HealthSourcesScreen />
    </TestApp>,
  );
  await screen.findByText('1,200');
  expect(screen.queryByText(he.health.overlapTitle) !== null).toBe(overlaps);
});

test('whoever could not disconnect the source is told so', async () => {
  const healthStatus: HealthStatus = {
    adapterId: 'health-connect',
    isLiveConnection: true,
    availability: 'available',
    permissions: 'granted',
    grantedMetrics: ['steps'],
    lastSyncAt: null,
    noteKey: 'health.status.connected',
  };
  const stopStepCounting = async () => {
    throw new Error('no answer');
  };
  render(
    <TestApp app={{ store: new MemoryStore(), today, healthStatus, stopStepCounting }}>
      <HealthSourcesScreen />
    </TestApp>,
  );
  fireEvent.click(await screen.findByRole('button', { name: he.health.disconnect }));
  await screen.findByText(he.health.disconnectFailed);
});

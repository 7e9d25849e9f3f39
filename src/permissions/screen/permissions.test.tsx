// @vitest-environment jsdom
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import type { PretendPhone } from '@/platform/pretend-phone';
import { resolveAndroidStepSource } from '@/steps/sources/step-sources';
import type { HealthStatus } from '@/steps/types';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { openAt } from '@/testing/router';
import { PermissionsScreen } from './permissions-screen';
import { stepsState } from './steps-connection';

const { permissionsHub } = he;
const { screenTime, status } = permissionsHub;

let phone: PretendPhone;
beforeEach(() => {
  if (!window.pretendPhone) throw new Error('The pretend phone is missing');
  phone = window.pretendPhone;
  phone.permissions.set('usage-access', 'ask');
  phone.permissions.set('camera', 'ask');
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

async function open() {
  openAt('/settings/permissions');
  render(
    <TestApp app={{ store: new MemoryStore() }}>
      <PermissionsScreen />
    </TestApp>,
  );
  await pass(0);
}

const screenTimeCard = () => within(screen.getByTestId('screen-time-connection'));

async function comeBackFromSettings() {
  fireEvent.click(screen.getByTestId('screen-time-open-settings'));
  await pass(0);
  phone.application.leave();
  phone.application.open();
}

test('an access that Android reports late is found on the way back', async () => {
  await open();
  await comeBackFromSettings();
  await pass(500);
  phone.permissions.set('usage-access', 'granted');
  await pass(500);

  screenTimeCard().getByText(status.granted);
  screenTimeCard().getByText(screenTime.openData);
});

test('only who has tried to give the access is told that it is still missing', async () => {
  await open();
  phone.application.leave();
  phone.application.open();
  await pass(1000);
  expect(screen.queryByText(screenTime.notApprovedTitle)).toBeNull();

  await comeBackFromSettings();
  await pass(1000);
  screen.getByText(screenTime.notApprovedTitle);
});

test('whoever only hears the screen goes on from what was just allowed', async () => {
  await open();
  const name = `${permissionsHub.allow}: ${permissionsHub.camera.title}`;
  fireEvent.click(screen.getByRole('button', { name }));
  await pass(0);
  expect(document.activeElement?.textContent).toContain(
    permissionsHub.camera.title + status.granted,
  );
});

test('an answer given while a reading is under way is not taken back by it', async () => {
  await open();
  phone.application.leave();
  phone.application.open();
  await pass(100);
  const [, , camera] = screen.getAllByText(permissionsHub.allow);
  if (!camera) throw new Error('The camera cannot be allowed');
  fireEvent.click(camera);
  await pass(0);
  expect(screen.getAllByText(status.granted)).toHaveLength(1);

  await pass(1000);
  expect(screen.getAllByText(status.granted)).toHaveLength(1);
});

const live: HealthStatus = {
  adapterId: 'health-connect',
  isLiveConnection: true,
  availability: 'available',
  permissions: 'granted',
  grantedMetrics: ['steps'],
  lastSyncAt: null,
  noteKey: 'health.status.connected',
};
const idle = { ...live, isLiveConnection: false };
const missing = { ...live, availability: 'provider-not-installed' } as const;

test.each([
  { source: 'health-connect', status: live, activity: 'ask', state: 'granted' },
  { source: 'phone', status: live, activity: 'granted', state: 'granted' },
  { source: 'phone', status: live, activity: 'ask', state: 'ask' },
  { source: 'phone', status: idle, activity: 'unavailable', state: 'unavailable' },
  { source: 'health-connect', status: idle, activity: 'unavailable', state: 'ask' },
  { source: 'health-connect', status: missing, activity: 'granted', state: 'unavailable' },
  { source: 'phone', status: null, activity: 'granted', state: 'checking' },
] as const)('steps of $source with activity $activity: $state', ({ state, source, ...steps }) => {
  expect(stepsState({ ...steps, source: resolveAndroidStepSource(source) })).toBe(state);
});

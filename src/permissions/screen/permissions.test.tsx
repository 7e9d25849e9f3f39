// @vitest-environment jsdom
import { act, fireEvent, render, screen, within } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import type { PretendPhone } from '@/platform/pretend-phone';
import type { AppContextValue } from '@/screen/use-app';
import { resolveAndroidStepSource } from '@/steps/sources/step-sources';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { CONNECTED_STATUS } from '@/testing/health-status';
import { openAt } from '@/testing/router';
import { PermissionsScreen } from './permissions-screen';
import { stepsState } from './steps-connection';

const { permissionsHub } = he;
const { screenTime, status } = permissionsHub;

let phone: PretendPhone;
beforeEach(() => {
  if (!window.pretendPhone) throw new Error('The pretend phone is missing');
  phone = window.pretendPhone;
  vi.useFakeTimers();
});

const advance = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

async function open(app: Partial<AppContextValue> = {}) {
  openAt('/settings/permissions');
  render(
    <TestApp app={{ store: new MemoryStore(), ...app }}>
      <PermissionsScreen />
    </TestApp>,
  );
  await advance(0);
}

const screenTimeCard = () => within(screen.getByTestId('screen-time-connection'));

async function returnFromSettings() {
  fireEvent.click(screen.getByTestId('screen-time-open-settings'));
  await advance(0);
  phone.application.leave();
  phone.application.open();
}

test('finds a usage access that Android reports late', async () => {
  await open();
  await returnFromSettings();
  await advance(500);
  phone.permissions.set('usage-access', 'granted');
  await advance(500);

  screenTimeCard().getByText(status.granted);
  screenTimeCard().getByText(screenTime.openData);
});

test('keeps saying that the activity permission is blocked', async () => {
  phone.permissions.set('activity', 'ask');
  phone.permissions.answerWith('activity', 'blocked');
  await open();
  const { allow, activity, openSettings } = permissionsHub;
  fireEvent.click(screen.getByRole('button', { name: `${allow}: ${activity.title}` }));
  await advance(0);
  // Android reports the end of its dialog as a return to the application.
  phone.application.leave();
  phone.application.open();
  await advance(2000);
  screen.getByText(status.blocked);
  screen.getByText(openSettings);
});

test('says that the usage access is missing only after its settings were opened', async () => {
  await open();
  phone.application.leave();
  phone.application.open();
  await advance(1000);
  expect(screen.queryByText(screenTime.notApprovedTitle)).toBeNull();

  await returnFromSettings();
  await advance(1000);
  screen.getByText(screenTime.notApprovedTitle);
});

test('moves the focus of a screen reader to the granted permission', async () => {
  await open();
  const name = `${permissionsHub.allow}: ${permissionsHub.camera.title}`;
  fireEvent.click(screen.getByRole('button', { name }));
  await advance(0);
  expect(document.activeElement?.textContent).toContain(
    permissionsHub.camera.title + status.granted,
  );
});

test('leaves the focus alone when the steps turn out to be connected', async () => {
  phone.permissions.set('activity', 'granted');
  await open({
    healthStatus: CONNECTED_STATUS,
    chosenStepSource: resolveAndroidStepSource('phone'),
  });
  expect(screen.getAllByText(status.granted).length).toBeGreaterThan(1);
  expect(document.activeElement).toBe(document.body);
});

test('keeps an answer that is newer than a pending reading', async () => {
  await open();
  phone.application.leave();
  phone.application.open();
  await advance(100);
  const [, , camera] = screen.getAllByText(permissionsHub.allow);
  if (!camera) throw new Error('The camera cannot be allowed');
  fireEvent.click(camera);
  await advance(0);
  expect(screen.getAllByText(status.granted)).toHaveLength(1);

  await advance(1000);
  expect(screen.getAllByText(status.granted)).toHaveLength(1);
});

const live = CONNECTED_STATUS;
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
  { source: 'phone', status: live, activity: 'checking', state: 'checking' },
] as const)(
  'shows $state for the source $source with the activity permission $activity',
  ({ state, source, ...steps }) => {
    expect(stepsState({ ...steps, source: resolveAndroidStepSource(source) })).toBe(state);
  },
);

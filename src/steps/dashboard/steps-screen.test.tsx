// @vitest-environment jsdom
import { importSamples } from '@/testing/samples';
import '@/platform/pretend-phone';
import { cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import type { AppContextValue } from '@/screen/use-app';
import { addDays, startOfZonedDay } from '@/store/days';
import { getActiveGoals } from '@/store/goals';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_SETTINGS } from '@/store/settings';
import type { ProfileRow } from '@/store/tables/profile';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { HealthConnectAdapter } from '../sources/health-connect-adapter';
import { StepsScreen } from './steps-screen';

const { common, permissionsHub, stepsDashboard } = he;
const zone = 'Asia/Jerusalem';
const today = '2026-03-03';

/**
 * Opens the screen with the steps of the last days, today's last; null is a day without a record.
 */
async function show(values: (number | null)[], overrides: Partial<AppContextValue> = {}) {
  const store = new MemoryStore();
  const samples = values.flatMap((value, index) => {
    const date = addDays(today, index - values.length + 1);
    const startAt = new Date(startOfZonedDay(date, zone).getTime() + 3_600_000).toISOString();
    if (value === null) return [];
    return {
      id: date,
      ownerId: 'owner-1',
      metric: 'steps' as const,
      sourceRecordId: date,
      source: { sourceId: 'watch', kind: 'watch' as const, displayName: 'שעון', version: null },
      startAt,
      endAt: startAt,
      value,
      unit: 'count',
      receivedAt: startAt,
      revision: 1,
    };
  });
  await importSamples(store, samples, zone);
  const app = {
    store,
    today,
    profile: { ownerId: 'owner-1', flags: [] as string[] } as ProfileRow,
    settings: DEFAULT_SETTINGS,
    updateSettings: vi.fn(async () => undefined),
    ...overrides,
  };
  const page = (app: Partial<AppContextValue>) => (
    <TestApp app={app}>
      <StepsScreen />
    </TestApp>
  );
  const { rerender } = render(page(app));
  return {
    ...app,
    become: (next: Partial<AppContextValue>) => rerender(page({ ...app, ...next })),
  };
}

const press = async (label: string) => fireEvent.click(await screen.findByText(label));

test('leads to the source settings when no source is connected', async () => {
  const healthStatus = await new HealthConnectAdapter().getStatus();
  await show([4000], { healthStatus });
  await press(stepsDashboard.sourceSettings);
  expect(router.push).toHaveBeenCalledExactlyOnceWith('/settings/health');
  screen.getByText(stepsDashboard.sourceNeedsCheck);
  expect(screen.queryByText(stepsDashboard.notificationEnable)).toBeNull();
});

test('shows 100% and the real count above the goal', async () => {
  await show([4000, 12_000]);
  await screen.findByText('100%');
  expect(screen.getAllByText('12,000')).not.toEqual([]);
  screen.getByText(fill(stepsDashboard.todayAboveAverage, { value: '4,000' }));
});

test('shows a day without a measurement as missing, not as zero', async () => {
  await show([9000, null]);
  await screen.findByLabelText(`${stepsDashboard.average}, ${counted(9000, 'steps')}`);
  screen.getByLabelText(`${stepsDashboard.goalStreak}, ${counted(1, 'days')}`);
  expect(screen.getByLabelText(he.today.progress).getAttribute('aria-valuenow')).toBeNull();
  expect(screen.getAllByText(common.noData)).not.toEqual([]);
  expect(screen.queryByText(counted(0, 'steps'))).toBeNull();
});

test('refuses a goal out of range and saves a valid one once', async () => {
  const { store } = await show([4000]);
  const field = await screen.findByLabelText(stepsDashboard.goalInput);

  fireEvent.change(field, { target: { value: '60000' } });
  await press(stepsDashboard.saveGoal);
  await screen.findByText(stepsDashboard.goalInvalid);

  fireEvent.change(field, { target: { value: '09000' } });
  const button = screen.getByText(stepsDashboard.saveGoal);
  fireEvent.click(button);
  fireEvent.click(button);
  await screen.findByText(stepsDashboard.goalSaved);
  expect(field).toHaveProperty('value', '9000');
  expect(await getActiveGoals(store, 'owner-1')).toMatchObject([{ domain: 'steps', value: 9000 }]);
  expect(await store.count('goal_version', {})).toBe(1);
});

test('the field follows a goal that was saved on another page, until one is typed', async () => {
  const { become } = await show([4000], { stepsTarget: 8000 });
  const field = await screen.findByLabelText(stepsDashboard.goalInput);
  become({ stepsTarget: 7000 });
  expect(field).toHaveProperty('value', '7000');
  fireEvent.change(field, { target: { value: '8500' } });
  become({ stepsTarget: 8000 });
  expect(field).toHaveProperty('value', '8500');
});

test('opens the permissions instead of enabling a blocked notification', async () => {
  window.pretendPhone?.permissions.set('notifications', 'blocked');
  const { updateSettings } = await show([4000]);
  await press(stepsDashboard.notificationEnable);
  await screen.findByText(permissionsHub.title);
  expect(router.push).toHaveBeenCalledExactlyOnceWith('/settings/permissions');
  expect(updateSettings).not.toHaveBeenCalled();
});

test('turns off a notification that the phone blocks', async () => {
  window.pretendPhone?.permissions.set('notifications', 'blocked');
  const shown = { movement: true, hideContentOnLockScreen: false };
  const notifications = { ...DEFAULT_SETTINGS.notifications, ...shown };
  const { updateSettings } = await show([4000], {
    settings: { ...DEFAULT_SETTINGS, notifications },
  });
  await screen.findByText(stepsDashboard.notificationEnable);
  await press(stepsDashboard.notificationDisable);
  expect(updateSettings).toHaveBeenCalledWith({ notifications: { movement: false } });
});

test('enables the notification on the lock screen too, and disables only the notification', async () => {
  window.pretendPhone?.permissions.set('notifications', 'granted');
  const off = await show([4000]);
  await press(stepsDashboard.notificationEnable);
  await screen.findByText(stepsDashboard.notificationSaved);
  const shown = { movement: true, hideContentOnLockScreen: false };
  expect(off.updateSettings).toHaveBeenLastCalledWith({ notifications: shown });
  cleanup();

  const notifications = { ...DEFAULT_SETTINGS.notifications, ...shown };
  const on = await show([4000], { settings: { ...DEFAULT_SETTINGS, notifications } });
  await press(stepsDashboard.notificationDisable);
  await waitFor(() =>
    expect(on.updateSettings).toHaveBeenLastCalledWith({ notifications: { movement: false } }),
  );
});

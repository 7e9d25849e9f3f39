// @vitest-environment jsdom
import { importSamples } from '@/testing/samples';
import '@/platform/pretend-phone';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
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

const zone = 'Asia/Jerusalem';
const today = '2026-03-03';

/** The steps of the last days, today's last; null is a day without any record. */
async function show(values: (number | null)[], given: Partial<AppContextValue> = {}) {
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
    ...given,
  };
  render(
    <TestApp app={app}>
      <StepsScreen />
    </TestApp>,
  );
  return app;
}

const press = async (label: string) => fireEvent.click(await screen.findByText(label));

test('whoever has no source yet is told so, and led to where one is chosen', async () => {
  const healthStatus = await new HealthConnectAdapter().getStatus();
  await show([4000], { healthStatus });
  await press('הגדרות המקור');
  expect(router.push).toHaveBeenCalledWith('/settings/health');
  expect(screen.getByText('נדרשת בדיקה')).toBeTruthy();
  expect(screen.queryByText('הפעלת ההתראה')).toBeNull();
});

test('more than the goal is all of it, and the number stays true', async () => {
  await show([4000, 12_000]);
  expect(await screen.findByText('100%')).toBeTruthy();
  expect(screen.getAllByText('12,000')).not.toEqual([]);
  expect(screen.getByText('4,000 צעדים מעל הממוצע בתקופה')).toBeTruthy();
});

test('a day that was not measured is nowhere a zero', async () => {
  await show([9000, null]);
  expect(await screen.findByLabelText('ממוצע ליום, 9,000 צעדים')).toBeTruthy();
  expect(screen.getByLabelText('רצף ביעד, יום אחד')).toBeTruthy();
  expect(screen.getByLabelText('התקדמות').getAttribute('aria-valuenow')).toBeNull();
  expect(screen.queryByText('0 צעדים')).toBeNull();
});

test('a goal out of range is refused, and a good one is kept', async () => {
  const { store } = await show([4000]);
  const field = await screen.findByLabelText('צעדים ביום');

  fireEvent.change(field, { target: { value: '60000' } });
  await press('שמירת היעד');
  expect(await screen.findByText('יש להזין מספר שלם בטווח המוצג.')).toBeTruthy();

  fireEvent.change(field, { target: { value: '09000' } });
  const button = screen.getByText('שמירת היעד');
  fireEvent.click(button);
  fireEvent.click(button);
  expect(await screen.findByText('היעד נשמר')).toBeTruthy();
  expect(field).toHaveProperty('value', '9000');
  expect(await getActiveGoals(store, 'owner-1')).toMatchObject([{ domain: 'steps', value: 9000 }]);
  expect(await store.count('goal_version', {})).toBe(1);
});

test('without permission the notification changes nothing and shows where to allow it', async () => {
  window.pretendPhone?.permissions.set('notifications', 'blocked');
  const { updateSettings } = await show([4000]);
  await press('הפעלת ההתראה');
  expect(await screen.findByText('הרשאות וחיבורי מכשיר')).toBeTruthy();
  expect(router.push).toHaveBeenCalledWith('/settings/permissions');
  expect(updateSettings).not.toHaveBeenCalled();
});

test('the notification is shown on the lock screen too, and turned off alone', async () => {
  window.pretendPhone?.permissions.set('notifications', 'granted');
  const off = await show([4000]);
  await press('הפעלת ההתראה');
  expect(await screen.findByText('ההתראה פועלת ותתעדכן עם הצעדים.')).toBeTruthy();
  const notifications = { ...DEFAULT_SETTINGS.notifications, hideContentOnLockScreen: false };
  expect(off.updateSettings).toHaveBeenLastCalledWith({ notifications });
  cleanup();

  const on = await show([4000], { settings: { ...DEFAULT_SETTINGS, notifications } });
  await press('כיבוי ההתראה');
  await vi.waitFor(() =>
    expect(on.updateSettings).toHaveBeenLastCalledWith({
      notifications: { ...notifications, movement: false },
    }),
  );
});

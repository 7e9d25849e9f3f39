// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { render, screen, within } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { addBeverage } from '@/store/beverages';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { stores, type TestStore } from '@/testing/stores';
import { JournalScreen } from './journal-screen';

const ownerId = 'owner-1';
const date = '2026-03-01';
let store: TestStore;

beforeEach(async () => {
  store = await (stores[1] as { emptyStore: () => Promise<TestStore> }).emptyStore();
  const known = { proteinG: 1, carbsG: 1, fatG: 1, fiberG: 1 };
  await store.upsertMany('meal', [
    {
      id: 'eaten',
      ownerId,
      date,
      at: `${date}T10:00`,
      title: 'סלט',
      slot: 'lunch',
      status: 'confirmed',
    },
    { id: 'begun', ownerId, date, at: `${date}T11:00`, title: 'מרק', slot: null, status: 'draft' },
    { id: 'left', ownerId, date, at: `${date}T12:00`, title: '', slot: 'lunch', status: 'draft' },
  ]);
  await store.upsertMany('meal_item', [
    { id: 'a', mealId: 'eaten', kcal: 120, ...known, fiberG: null },
    { id: 'b', mealId: 'begun', kcal: 300, ...known },
  ]);
});

function open(today = date) {
  const draw = (today: string) => (
    <TestApp app={{ store, today }}>
      <JournalScreen />
    </TestApp>
  );
  const view = render(draw(today));
  return { show: (today: string) => view.rerender(draw(today)) };
}
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));

test('only a confirmed meal counts, and each is listed with what is in it', async () => {
  open();
  const total = await screen.findByTestId('journal-calories-total');
  expect(total.textContent).toBe('120');
  expect(screen.getByText('הסיכום חלקי')).toBeTruthy();
  expect(screen.getByText('2 ארוחות')).toBeTruthy();
  const between = within(screen.getByTestId('journal-slot-snack'));
  expect(between.getByText('300 קק״ל')).toBeTruthy();
  expect(between.getByText('ממתין לאישור')).toBeTruthy();
  expect(between.getByText('0 קק״ל')).toBeTruthy();
});

test('a drink of an earlier day counts there, and can be taken back', async () => {
  open();
  await press('ליום הקודם');
  await userEvent.click(await screen.findByRole('tab', { name: 'שתייה' }));
  await press('+ בקבוק');
  expect(await screen.findByText('מים 500 מ״ל')).toBeTruthy();
  // Nobody knows at which hour of that day.
  expect(screen.getByRole('button', { name: 'מחיקה, מים 500 מ״ל' })).toBeTruthy();
  expect(await store.all('beverage_entry', {})).toMatchObject([{ date: '2026-02-28' }]);
  vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
  await userEvent.click(screen.getByRole('button', { name: /^מחיקה/ }));
  expect(await screen.findByText('משהו השתבש')).toBeTruthy();
  await userEvent.click(screen.getByRole('button', { name: /^מחיקה/ }));
  expect(await screen.findByText('עוד אין שתייה מתועדת ביום הזה')).toBeTruthy();
  await press('ביטול פעולה');
  expect(await screen.findByText('מים 500 מ״ל')).toBeTruthy();
});

test('after midnight the page stands still, until somebody comes back to it', async () => {
  await addBeverage(store, {
    ...{ ownerId, date: '2026-03-02', timezone: 'Asia/Jerusalem' },
    container: DEFAULT_CONTAINERS[0],
  });
  const { show } = open();
  await screen.findByText('01.03.2026');
  show('2026-03-02');
  expect(await screen.findByText('01.03.2026')).toBeTruthy();
  setFocused(false);
  show('2026-03-02');
  setFocused(true);
  show('2026-03-02');
  expect(await screen.findByText('02.03.2026')).toBeTruthy();
  await userEvent.click(screen.getByRole('tab', { name: 'שתייה' }));
  expect(screen.getByText('מים 200 מ״ל')).toBeTruthy();
});

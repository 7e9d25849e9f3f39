// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { render, screen, waitFor, within } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test } from 'vitest';
import { counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { kcalText } from '@/meals/nutrition/nutrition-text';
import { addBeverage } from '@/store/beverages';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { emptyStore, type TestStore } from '@/testing/stores';
import { JournalScreen } from './journal-screen';

const { common, hydration, journal, labs, meal, uiJournal } = he;
const water = (ml: number) => `${hydration.type.water} ${formatNumber(ml)} ${common.ml}`;
const ownerId = 'owner-1';
const date = '2026-03-01';
let store: TestStore;

beforeEach(async () => {
  store = await emptyStore();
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

function open() {
  const draw = (today: string) => (
    <TestApp app={{ store, today }}>
      <JournalScreen />
    </TestApp>
  );
  const view = render(draw(date));
  return { show: (today: string) => view.rerender(draw(today)) };
}
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));

test('lists every meal with its calories, and adds up the confirmed ones', async () => {
  open();
  const total = await screen.findByTestId('journal-calories-total');
  expect(total.textContent).toBe('120');
  expect(screen.getByText(meal.partialNutrition)).toBeTruthy();
  expect(screen.getByText(counted(2, 'meals'))).toBeTruthy();
  const between = within(screen.getByTestId('journal-slot-snack'));
  expect(between.getByText(kcalText(300))).toBeTruthy();
  expect(between.getByText(labs.pendingReview)).toBeTruthy();
  expect(between.getByText(kcalText(0))).toBeTruthy();
});

test('logs a drink for an earlier day, and deletes it', async () => {
  open();
  await press(uiJournal.previousDay);
  await userEvent.click(await screen.findByRole('tab', { name: journal.drinks }));
  await press(`+ ${hydration.addBottle}`);
  expect(await screen.findByText(water(500))).toBeTruthy();
  // Without a time, which is unknown for an earlier day.
  expect(screen.getByRole('button', { name: `${common.delete}, ${water(500)}` })).toBeTruthy();
  expect(await store.all('beverage_entry', {})).toMatchObject([{ date: '2026-02-28' }]);
  await userEvent.click(screen.getByRole('button', { name: new RegExp(`^${common.delete}`) }));
  expect(await screen.findByText(uiJournal.noDrinks)).toBeTruthy();
});

test('logs a drink for every click, and one for a held key', async () => {
  open();
  await userEvent.click(await screen.findByRole('tab', { name: journal.drinks }));
  const button = await screen.findByRole('button', { name: `+ ${hydration.addBottle}` });
  await userEvent.tripleClick(button);
  await userEvent.keyboard('{Enter>5/}');
  await waitFor(() => expect(screen.getAllByText(water(500))).toHaveLength(4));
  expect(await store.count('beverage_entry', {})).toBe(4);
});

test('keeps its day after midnight, and shows the new one on return', async () => {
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
  await userEvent.click(screen.getByRole('tab', { name: journal.drinks }));
  expect(screen.getByText(water(200))).toBeTruthy();
});

// @vitest-environment jsdom
import { productToTemplateItem } from '../meal-items';
import { MealCaptureScreen } from './meal-capture-screen';
import '@/platform/pretend-phone';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { setAiConsent } from '@/ai/ai-consent';
import type { AiProvider } from '@/ai/ai-provider';
import { DemoAiProvider } from '@/ai/demo-ai-provider';
import { he } from '@/i18n/he';
import { pictures } from '@/platform/pictures';
import { system } from '@/platform/system';
import { MemoryStore } from '@/store/memory-store';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { TestApp } from '@/testing/app';
import { testProduct } from '@/testing/foods';
import { openAt, router, setFocused } from '@/testing/router';

vi.mock('@/platform/pictures', () => ({ pictures: { choose: vi.fn() } }));
vi.mock('../photos/meal-photos', () => ({
  saveMealPhoto: async (_: string, address: string) => `kept:${address}`,
  readMealPhoto: async (address: string) => address,
}));

const { common, journal, meal, uiJournal } = he;
const estimateMeal = vi.fn<AiProvider['estimateMeal']>();
const info = { ...new DemoAiProvider().info(), isLive: true };
const ai: AiProvider = Object.assign(new DemoAiProvider(), { info: () => info, estimateMeal });
let store: MemoryStore;

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  await setAiConsent(false);
  estimateMeal.mockReset();
  vi.mocked(pictures.choose).mockResolvedValue('file:///plate.jpg');
  openAt('/meal/capture', { date: '2026-03-01', slot: 'lunch' });
});

const at = (today: string) => (
  <TestApp app={{ store, ai, today }}>
    <MealCaptureScreen />
  </TestApp>
);
const open = () => render(at('2026-03-02'));
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
const meals = () => store.all('meal', {});

test('stores and sends nothing without consent', async () => {
  open();
  await press(meal.pickPhoto);
  await press(common.cancel);
  expect(await screen.findByText(meal.pickPhoto)).toBeTruthy();
  expect(await meals()).toEqual([]);
  expect(estimateMeal).not.toHaveBeenCalled();
});

test('ignores an estimate that arrives after cancelling, but keeps the draft', async () => {
  await setAiConsent(true);
  const late = Promise.withResolvers<Awaited<ReturnType<AiProvider['estimateMeal']>>>();
  estimateMeal.mockReturnValueOnce(late.promise).mockReturnValue(new Promise(() => undefined));
  open();
  await press(meal.pickPhoto);
  await waitFor(() => expect(estimateMeal).toHaveBeenCalled());
  await press(common.cancel);
  late.resolve({ title: 'צלחת', items: [], openQuestions: [], missingFields: [] });
  await press(meal.pickPhoto);
  const draft = { status: 'draft', date: '2026-03-01', photoUri: 'kept:file:///plate.jpg' };
  await waitFor(async () => expect(await meals()).toMatchObject([draft, draft]));
  expect(screen.queryByDisplayValue('צלחת')).toBeNull();
});

test('stores a meal by hand only when it is saved, also when the screen is left at once', async () => {
  const { unmount } = open();
  await press(journal.manualMeal);
  await userEvent.type(await screen.findByLabelText(`${meal.itemName} 1`), 'תפוח');
  await press(common.next);
  expect(await meals()).toEqual([]);
  fireEvent.click(screen.getByRole('button', { name: meal.confirmAndSave }));
  unmount();
  await waitFor(async () => expect(await meals()).toMatchObject([{ status: 'confirmed' }]));
  // Waits for everything that leaving has queued.
  await withWorkoutOwnerLock(store, 'owner-1', async () => undefined);
  expect(await store.all('meal_template', {})).toEqual([]);
});

test.each([
  { what: 'a meal that was begun keeps its day', isBegun: true, date: '2026-03-01' },
  { what: 'a meal that was not begun belongs to the new day', isBegun: false, date: '2026-03-03' },
])('on return the next morning, $what', async ({ isBegun, date }) => {
  const { rerender } = open();
  if (isBegun) await press(journal.manualMeal);
  for (const inFront of [false, true]) {
    setFocused(inFront);
    rerender(at('2026-03-03'));
  }
  if (!isBegun) await press(journal.manualMeal);
  await userEvent.type(await screen.findByLabelText(`${meal.itemName} 1`), 'תפוח');
  await press(common.next);
  await press(meal.confirmAndSave);
  await screen.findByRole('button', { name: common.done });
  expect(await meals()).toMatchObject([{ date }]);
});

test('saves a manual meal as private, and as a fixed meal named after its items', async () => {
  open();
  await press(journal.manualMeal);
  await userEvent.type(await screen.findByLabelText(`${meal.itemName} 1`), 'חטיף אורז');
  await press(common.next);
  expect(screen.getByText(meal.sharePhotoUnavailable)).toBeTruthy();
  await press(meal.confirmAndSave);
  await screen.findByRole('button', { name: common.done });
  const saved = {
    title: uiJournal.mealDefault,
    status: 'confirmed',
    slot: 'lunch',
    shareMode: 'private',
  };
  expect(await meals()).toMatchObject([saved]);
  expect(await store.all('meal_template', {})).toMatchObject([{ title: 'חטיף אורז' }]);
});

test('asks before leaving with items, until the meal is saved', async () => {
  const ask = vi.spyOn(system, 'ask').mockResolvedValue('stay');
  open();
  await press(journal.manualMeal);
  await userEvent.type(await screen.findByLabelText(`${meal.itemName} 1`), 'תפוח');
  await press(common.back);
  expect(ask).toHaveBeenCalledOnce();
  expect(router.back).not.toHaveBeenCalled();

  await press(common.next);
  await press(meal.confirmAndSave);
  await screen.findByRole('button', { name: common.done });
  await press(common.back);
  expect(ask).toHaveBeenCalledOnce();
  expect(router.back).toHaveBeenCalledOnce();
});

test.each([
  { what: 'nothing', label: null, asks: 0 },
  { what: 'a title alone', label: uiJournal.mealName, asks: 1 },
  { what: 'energy alone', label: `${meal.itemName} 1, ${journal.calories}`, asks: 1 },
])('with $what entered by hand, leaving asks $asks times', async ({ label, asks }) => {
  const ask = vi.spyOn(system, 'ask').mockResolvedValue('stay');
  open();
  await press(journal.manualMeal);
  // Without leaving the field.
  if (label) fireEvent.change(await screen.findByLabelText(label), { target: { value: '250' } });
  fireEvent.click(await screen.findByRole('button', { name: common.back }));
  await waitFor(() => expect(router.back).toHaveBeenCalledTimes(1 - asks));
  expect(ask).toHaveBeenCalledTimes(asks);
});

test('retrying without a photo continues with manual entry', async () => {
  vi.mocked(pictures.choose).mockRejectedValue(new Error('no gallery'));
  open();
  await press(meal.pickPhoto);
  await press(common.retry);
  expect(await screen.findByLabelText(`${meal.itemName} 1`)).toBeTruthy();
});

test('retries an estimate in the same draft', async () => {
  await setAiConsent(true);
  const item = { ...productToTemplateItem(testProduct()), dataSource: 'food-database' } as const;
  const estimate = { title: 'צלחת', items: [item], openQuestions: [], missingFields: [] };
  estimateMeal.mockRejectedValueOnce(new Error('offline')).mockResolvedValue(estimate);
  open();
  await press(meal.pickPhoto);
  await press(common.retry);
  await press(common.next);
  await userEvent.click(
    (await screen.findAllByRole('button', { name: common.back })).at(-1) as Element,
  );
  await press(common.next);
  await press(meal.confirmAndSave);
  await screen.findByRole('button', { name: common.done });
  expect(await meals()).toMatchObject([{ title: 'צלחת', status: 'confirmed', shareMode: 'photo' }]);
  expect(await store.all('meal_item', {})).toMatchObject([{ databaseId: item.databaseId }]);
});

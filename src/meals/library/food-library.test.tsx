// @vitest-environment jsdom
import { FoodLibraryScreen } from './food-library-screen';
import '@/platform/pretend-phone';
import { act, render, screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import * as api from '@/api/food';
import type { FoodProduct, FoodSearchResult } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { getMeals } from '@/store/meals';
import { TestApp } from '@/testing/app';
import { testProduct } from '@/testing/foods';
import { openAt, router, setFocused } from '@/testing/router';
import { emptyStore, type TestStore } from '@/testing/stores';
import { recordFoodUsage } from '../food-usage';

vi.mock('@/api/food');

const { common, foodLibrary, meal } = he;
const { favoriteFolders } = foodLibrary;
const ownerId = 'owner-1';
const today = '2026-03-01';
const cheese = testProduct({ name: 'קוטג׳', nutrients: { kcal: 98 } });
const oil = testProduct({ code: '7290000000002', name: 'שמן', nutrients: { kcal: 884 } });

const found = (products: FoodProduct[], total = products.length): FoodSearchResult => ({
  products,
  total,
  page: 1,
  source: 'combined',
  market: 'Israel',
});

let store: TestStore;

beforeEach(async () => {
  Element.prototype.scrollTo = () => undefined;
  openAt('/food');
  vi.mocked(api.getPopularFoodProducts).mockRejectedValue(new Error('offline'));
  vi.mocked(api.searchFoodProducts).mockResolvedValue(found([cheese, oil]));
  store = await emptyStore();
});

const on = (day: string) => (
  <TestApp app={{ store, today: day }}>
    <FoodLibraryScreen />
  </TestApp>
);
const show = () => render(on(today));

const named = (label: string, { name }: FoodProduct) => `${label}: ${name}`;

/** The last one, if there are several: that is the button in the notice below the page. */
const press = async (name: string | RegExp) =>
  userEvent.click((await screen.findAllByRole('button', { name })).at(-1) as Element);
const openTab = async (name: string) => userEvent.click(await screen.findByRole('tab', { name }));
const field = () => screen.findByLabelText(foodLibrary.searchPlaceholder);

async function search(text: string) {
  await openTab(foodLibrary.searchTab);
  await userEvent.clear(await field());
  await userEvent.type(await field(), `${text}{Enter}`);
}

test('shows only the results of the last search, in whatever order they arrive', async () => {
  const answers: ((products: FoodSearchResult) => void)[] = [];
  vi.mocked(api.searchFoodProducts).mockImplementation(
    () => new Promise((resolve) => answers.push(resolve)),
  );
  show();
  await search('קוטג׳');
  await search('שמן');
  answers[1]?.(found([oil]));
  await screen.findByRole('button', { name: named(foodLibrary.addToday, oil) });
  answers[0]?.(found([cheese]));
  await userEvent.type(await field(), ' זית{Enter}');
  await userEvent.type(await field(), '!');
  answers[2]?.(found([cheese]));
  await waitFor(() =>
    expect(
      screen.queryByRole('button', { name: new RegExp(`^${foodLibrary.addToday}`) }),
    ).toBeNull(),
  );
});

test('retries a failed search, and appends the next page without duplicates', async () => {
  vi.mocked(api.searchFoodProducts).mockRejectedValueOnce(new Error('offline'));
  const announce = vi.spyOn(system, 'announce');
  show();
  await search('אוכל');
  await screen.findByText(foodLibrary.searchFailed);
  expect(announce).toHaveBeenCalledExactlyOnceWith(foodLibrary.searchFailed);
  announce.mockRestore();
  vi.mocked(api.searchFoodProducts).mockResolvedValueOnce(found([cheese], 2));
  await press(common.retry);
  await press(foodLibrary.loadMore);
  await screen.findByRole('button', { name: named(foodLibrary.addToday, oil) });
  expect(
    screen.getAllByRole('button', { name: new RegExp(`^${foodLibrary.addToday}`) }),
  ).toHaveLength(2);
  expect(screen.queryByRole('button', { name: foodLibrary.loadMore })).toBeNull();
});

test('adds the typed amount without leaving the field, and reports a meal that exceeds the limits', async () => {
  show();
  await search('אוכל');
  const grams = await screen.findByLabelText(named(foodLibrary.amount, oil));
  await userEvent.clear(grams);
  await userEvent.type(grams, '4,x00');
  await press(named(foodLibrary.addToday, oil));
  const notice = await screen.findByText(foodLibrary.addedToday);
  expect(notice.parentElement?.textContent).toContain(oil.name);
  await userEvent.clear(grams);
  await userEvent.type(grams, '4000');
  await press(named(foodLibrary.addToday, oil));
  expect(await screen.findByText(foodLibrary.popularAddFailed)).toBeTruthy();
  expect(await getMeals(store, ownerId, today)).toMatchObject([{ items: [{ amount: 4 }] }]);
});

test('keeps the basket if only saving the fixed meal has failed', async () => {
  show();
  await search('אוכל');
  await press(named(foodLibrary.addToMeal, cheese));
  const upsert = vi.spyOn(store, 'upsert');
  upsert.mockImplementation(async (table) => {
    if (table === 'meal_template') throw new Error('disk full');
  });
  await press(foodLibrary.addMealToday);
  expect(await screen.findByText(foodLibrary.templateSaveFailed)).toBeTruthy();
  const added = screen.getByRole('button', { name: foodLibrary.alreadyAddedToday });
  expect(added.getAttribute('aria-disabled')).toBe('true');

  upsert.mockRestore();
  await press(foodLibrary.saveTemplate);
  expect(await screen.findByText(foodLibrary.templateSaved)).toBeTruthy();
  await press(named(common.delete, cheese));
  await screen.findByText(foodLibrary.emptyTemplates);
  expect(await getMeals(store, ownerId, today)).toHaveLength(1);
});

test('moves a favourite to another folder', async () => {
  show();
  await search('אוכל');
  await press(named(foodLibrary.addFavorite, oil));
  await openTab(`${foodLibrary.favorites} (1)`);
  await press(named(common.more, oil));
  const chips = (name: string) => screen.getAllByRole('button', { name });
  const [recipes, toRecipes] = chips(favoriteFolders.recipe);
  await userEvent.click(toRecipes as Element);
  await userEvent.click(chips(favoriteFolders.breakfast)[0] as Element);
  await screen.findByText(foodLibrary.emptyFavorites);
  await userEvent.click(recipes as Element);
  await screen.findByRole('button', { name: named(foodLibrary.removeFavorite, oil) });
});

test('adds to the meal for which it was opened, also a scanned product', async () => {
  vi.mocked(api.getFoodProductByBarcode).mockResolvedValue({
    product: cheese,
    source: 'open-food-facts',
  });
  openAt('/food', { date: '2026-02-28', slot: 'snack', barcode: cheese.code });
  show();
  await press(named(foodLibrary.addToMeal, cheese));
  await press(foodLibrary.saveSelectedMeal);
  expect(await screen.findByText(foodLibrary.savedWithTemplate)).toBeTruthy();
  expect(await getMeals(store, ownerId, '2026-02-28')).toMatchObject([{ meal: { slot: 'snack' } }]);
  expect(router.setParams).toHaveBeenCalledWith({ barcode: undefined });
  await userEvent.click(
    screen.getAllByRole('button', { name: foodLibrary.scanBarcode })[0] as Element,
  );
  expect(router.push).toHaveBeenCalledWith('/food/barcode?date=2026-02-28&slot=snack');
});

test('adds up the amounts of repeated presses, and names the meal after its first food', async () => {
  show();
  await search('אוכל');
  await press(named(foodLibrary.addToMeal, cheese));
  await press(named(foodLibrary.addToMeal, cheese));
  await press(named(foodLibrary.addToMeal, oil));
  await press(foodLibrary.manageMealItems);
  const [inMeal, onCard] = screen.getAllByRole('button', {
    name: named(meal.increaseAmount, cheese),
  });
  for (const more of [inMeal, inMeal, onCard, onCard]) act(() => more?.click());
  expect(screen.getByLabelText(named(foodLibrary.amount, cheese))).toHaveProperty('value', '120');
  const name = screen.getByLabelText(foodLibrary.mealName);
  await userEvent.clear(name);
  const add = screen.getByRole('button', { name: foodLibrary.addMealToday });
  expect(add.getAttribute('aria-disabled')).toBe('true');
  await userEvent.type(name, 'בוקר');
  await press(foodLibrary.addMealToday);
  await screen.findByText(foodLibrary.savedWithTemplate);
  expect(await getMeals(store, ownerId, today)).toMatchObject([
    { meal: { title: 'בוקר' }, items: [{ amount: 250 }, { amount: 100 }] },
  ]);
});

test('no longer names a food that was removed from the meal', async () => {
  vi.mocked(api.getPopularFoodProducts).mockResolvedValue({
    products: [cheese, oil],
    source: 'ovra-curated',
  });
  openAt('/food', { date: today, slot: 'lunch' });
  show();
  await press(new RegExp(`^${named(foodLibrary.addToMeal, oil)}`));
  await press(new RegExp(`^${named(foodLibrary.addToMeal, cheese)}`));
  await screen.findByText(foodLibrary.popularAddedToBasket);
  await press(foodLibrary.manageMealItems);
  await press(named(common.delete, cheese));
  expect(screen.queryByText(foodLibrary.popularAddedToBasket)).toBeNull();

  await search('אוכל');
  await press(named(foodLibrary.addToMeal, cheese));
  await screen.findByText(foodLibrary.addedToBasket);
  await press(named(common.delete, oil));
  expect(screen.queryByText(foodLibrary.addedToBasket)).toBeNull();
  expect(screen.getByLabelText(foodLibrary.mealName)).toHaveProperty('value', cheese.name);
});

test('scrolls to the results of a search below a basket, but not when their tab is opened again', async () => {
  const scroll = vi.fn();
  Element.prototype.scroll = scroll;
  show();
  await search('אוכל');
  await press(named(foodLibrary.addToMeal, cheese));
  await press(foodLibrary.saveWithTemplate);
  scroll.mockClear();
  await search('גבינה');
  await waitFor(() => expect(scroll).toHaveBeenCalledOnce());
  await openTab(foodLibrary.quickAccess);
  await openTab(foodLibrary.searchTab);
  await field();
  expect(scroll).toHaveBeenCalledOnce();

  // A choice for the basket outlasts the change of the tab.
  await press(foodLibrary.addMealToday);
  await screen.findByText(foodLibrary.addedToday);
  expect(await store.count('meal_template', { ownerId })).toBe(0);
});

test.each([
  { what: 'an empty library no longer adds to the day before', isFilled: false },
  { what: 'a filled basket keeps its meal until it is saved', isFilled: true },
])('on return the next morning, $what', async ({ isFilled }) => {
  openAt('/food', { date: today, slot: 'dinner' });
  const { rerender } = show();
  await search('אוכל');
  await press(named(foodLibrary.addToMeal, cheese));
  if (!isFilled) await press(foodLibrary.saveSelectedMeal);
  const notice = isFilled ? foodLibrary.addedToBasket : foodLibrary.savedWithTemplate;
  await screen.findByText(notice);
  for (const inFront of [false, true]) {
    setFocused(inFront);
    rerender(on('2026-03-02'));
  }
  expect(screen.queryByText(notice)).toBeNull();
  if (isFilled) {
    expect(router.setParams).not.toHaveBeenCalled();
    await press(foodLibrary.saveSelectedMeal);
    await screen.findByText(foodLibrary.savedWithTemplate);
    expect(await getMeals(store, ownerId, today)).toHaveLength(1);
  }
  expect(router.setParams).toHaveBeenCalledWith({ date: undefined, slot: undefined });
});

test('keeps the foods used last in their places when they are added again', async () => {
  for (const [food, time] of [
    [cheese, '08:00'],
    [oil, '09:00'],
  ] as const) {
    vi.setSystemTime(`${today}T${time}`);
    await recordFoodUsage(store, ownerId, food, 10);
  }
  vi.setSystemTime(`${today}T10:00`);
  show();
  const places = [oil, cheese].map((food) => named(foodLibrary.addToday, food));
  const shown = () =>
    screen
      .getAllByRole('button', { name: new RegExp(`^${foodLibrary.addToday}`) })
      .map((button) => button.getAttribute('aria-label'));
  await waitFor(() => expect(shown()).toEqual(places));
  await press(named(foodLibrary.addToday, cheese));
  await screen.findByText(foodLibrary.addedToday);
  // Counted by the reading that also gives the foods in their new order.
  await press(named(foodLibrary.addFavorite, cheese));
  await screen.findByRole('tab', { name: `${foodLibrary.favorites} (1)` });
  expect(shown()).toEqual(places);
});

test('adds to today if the route has a day but no slot', async () => {
  openAt('/food', { date: '2026-02-28' });
  show();
  await search('אוכל');
  await press(named(foodLibrary.addToday, cheese));
  await screen.findByText(foodLibrary.addedToday);
  expect(await getMeals(store, ownerId, today)).toHaveLength(1);
});

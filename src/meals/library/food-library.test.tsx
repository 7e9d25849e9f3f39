// @vitest-environment jsdom
import { FoodLibraryScreen } from './food-library-screen';
import '@/platform/pretend-phone';
import { cleanup, render, screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import * as api from '@/api/food';
import type { FoodProduct, FoodSearchResult } from '@/api/food-schemas';
import { getMeals } from '@/store/meals';
import { TestApp } from '@/testing/app';
import { testProduct } from '@/testing/foods';
import { openAt, router } from '@/testing/router';
import { stores, type TestStore } from '@/testing/stores';

vi.mock('@/api/food');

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
  vi.clearAllMocks();
  Element.prototype.scrollTo = () => undefined;
  openAt('/food');
  vi.mocked(api.getPopularFoodProducts).mockRejectedValue(new Error('offline'));
  vi.mocked(api.searchFoodProducts).mockResolvedValue(found([cheese, oil]));
  store = await (stores[1] as { emptyStore: () => Promise<TestStore> }).emptyStore();
});

function show() {
  render(
    <TestApp app={{ store, today }}>
      <FoodLibraryScreen />
    </TestApp>,
  );
}

/** Where two say the same, the one below the page: it is always in reach. */
const press = async (name: string | RegExp) =>
  userEvent.click((await screen.findAllByRole('button', { name })).at(-1) as Element);
const openTab = async (name: RegExp) => userEvent.click(await screen.findByRole('tab', { name }));
const field = () => screen.findByLabelText('שם מוצר, מותג או ברקוד');

async function search(text: string) {
  await openTab(/חיפוש/);
  await userEvent.clear(await field());
  await userEvent.type(await field(), `${text}{Enter}`);
}

test('only the answer to the last question counts, however late the others come', async () => {
  const answers: ((products: FoodSearchResult) => void)[] = [];
  vi.mocked(api.searchFoodProducts).mockImplementation(
    () => new Promise((resolve) => answers.push(resolve)),
  );
  show();
  await search('קוטג׳');
  await search('שמן');
  answers[1]?.(found([oil]));
  await screen.findByRole('button', { name: 'הוספה להיום: שמן' });
  answers[0]?.(found([cheese]));
  await userEvent.type(await field(), ' זית{Enter}');
  await userEvent.type(await field(), '!');
  answers[2]?.(found([cheese]));
  await waitFor(() => expect(screen.queryByRole('button', { name: /^הוספה להיום/ })).toBeNull());
});

test('a failed search can be asked again, and the next page adds what is new', async () => {
  vi.mocked(api.searchFoodProducts).mockRejectedValueOnce(new Error('offline'));
  show();
  await search('אוכל');
  await screen.findByText('החיפוש לא הושלם. אפשר לנסות שוב.');
  vi.mocked(api.searchFoodProducts).mockResolvedValueOnce(found([cheese], 2));
  await press('ניסיון חוזר');
  await press('עוד תוצאות');
  await screen.findByRole('button', { name: 'הוספה להיום: שמן' });
  expect(screen.getAllByRole('button', { name: /^הוספה להיום/ })).toHaveLength(2);
  expect(screen.queryByRole('button', { name: 'עוד תוצאות' })).toBeNull();
});

test('what is typed counts for the press that follows it; what no day can hold is refused', async () => {
  show();
  await search('אוכל');
  const grams = await screen.findByLabelText('כמות: שמן');
  await userEvent.clear(grams);
  await userEvent.type(grams, '4,x00');
  await press('הוספה להיום: שמן');
  expect(await screen.findByText('נוסף ליומן של היום')).toBeTruthy();
  await userEvent.clear(grams);
  await userEvent.type(grams, '4000');
  await press('הוספה להיום: שמן');
  expect(await screen.findByText('לא נוסף, נסו שוב')).toBeTruthy();
  expect(await getMeals(store, ownerId, today)).toMatchObject([{ items: [{ amount: 4 }] }]);
});

test('a meal that reached the day but not the fixed meals is kept for another try', async () => {
  show();
  await search('אוכל');
  await press('הוספה לארוחה: קוטג׳');
  const upsert = vi.spyOn(store, 'upsert');
  upsert.mockImplementation(async (table) => {
    if (table === 'meal_template') throw new Error('disk full');
  });
  await press('הוספה להיום');
  expect(await screen.findByText(/^הארוחה נשמרה ביומן, אך לא בארוחות הקבועות/)).toBeTruthy();
  const added = screen.getByRole('button', { name: 'הארוחה כבר נוספה ליומן' });
  expect(added.getAttribute('aria-disabled')).toBe('true');

  upsert.mockRestore();
  await press('שמירת הארוחה הקבועה');
  expect(await screen.findByText('הארוחה הקבועה נשמרה')).toBeTruthy();
  await press('מחיקה: קוטג׳');
  await press('ביטול פעולה');
  await screen.findByRole('button', { name: 'הוספה להיום: קוטג׳' });
  expect(await getMeals(store, ownerId, today)).toHaveLength(1);
});

test('a favourite moves to another folder, and is found there', async () => {
  show();
  await search('אוכל');
  await press('הוספה למועדפים: שמן');
  await openTab(/^מועדפים \(1\)/);
  await press('עוד: שמן');
  const chips = (name: string) => screen.getAllByRole('button', { name });
  const [recipes, toRecipes] = chips('מתכונים');
  await userEvent.click(toRecipes as Element);
  await userEvent.click(chips('בוקר')[0] as Element);
  await screen.findByText('עוד אין כאן מוצרים מועדפים');
  await userEvent.click(recipes as Element);
  await screen.findByRole('button', { name: 'הסרה מהמועדפים: שמן' });
});

test('a favourite that could not be removed is there still, and the message says so', async () => {
  show();
  await search('אוכל');
  await press('הוספה למועדפים: שמן');
  await screen.findByRole('button', { name: 'הסרה מהמועדפים: שמן' });
  vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
  await press('הסרה מהמועדפים: שמן');
  await screen.findByText('השינויים לא נשמרו');
  await screen.findByRole('button', { name: 'הסרה מהמועדפים: שמן' });
});

test('for a chosen meal everything goes into it, also what the scanner brings', async () => {
  vi.mocked(api.getFoodProductByBarcode).mockResolvedValue({
    product: cheese,
    source: 'open-food-facts',
  });
  openAt('/food', { date: '2026-02-28', slot: 'snack', barcode: cheese.code });
  show();
  await press('הוספה לארוחה: קוטג׳');
  await press('שמירה ביומן');
  expect(await screen.findByText('הארוחה נשמרה ביומן ובארוחות הקבועות')).toBeTruthy();
  expect(await getMeals(store, ownerId, '2026-02-28')).toMatchObject([{ meal: { slot: 'snack' } }]);
  expect(router.setParams).toHaveBeenCalledWith({ barcode: undefined });
  await userEvent.click(screen.getAllByRole('button', { name: 'סריקת ברקוד' })[0] as Element);
  expect(router.push).toHaveBeenCalledWith('/food/barcode?date=2026-02-28&slot=snack');
});

test('a meal that was not saved when the phone closed the application is there again', async () => {
  openAt('/food', { date: today, slot: 'dinner' });
  show();
  await search('אוכל');
  await press('הוספה לארוחה: קוטג׳');
  await waitFor(async () => expect(await store.count('app_meta', {})).toBe(1));
  cleanup();
  show();
  await screen.findByText('הארוחה מחכה לשמירה');
  await press('שמירה ביומן');
  await screen.findByText('הארוחה נשמרה ביומן ובארוחות הקבועות');
  expect(await store.count('app_meta', {})).toBe(0);
});

test('each press puts its grams into the meal, which is called by its first food', async () => {
  show();
  await search('אוכל');
  await press('הוספה לארוחה: קוטג׳');
  await press('הוספה לארוחה: קוטג׳');
  await press('הוספה לארוחה: שמן');
  await press('עריכת המוצרים');
  const name = screen.getByLabelText('שם הארוחה');
  await userEvent.clear(name);
  const add = screen.getByRole('button', { name: 'הוספה להיום' });
  expect(add.getAttribute('aria-disabled')).toBe('true');
  await userEvent.type(name, 'בוקר');
  await press('הוספה להיום');
  await screen.findByText('הארוחה נשמרה ביומן ובארוחות הקבועות');
  expect(await getMeals(store, ownerId, today)).toMatchObject([
    { meal: { title: 'בוקר' }, items: [{ amount: 200 }, { amount: 100 }] },
  ]);
});

test('a day without a meal is no chosen meal: what is added goes to today', async () => {
  openAt('/food', { date: '2026-02-28' });
  show();
  await search('אוכל');
  await press('הוספה להיום: קוטג׳');
  await screen.findByText('נוסף ליומן של היום');
  expect(await getMeals(store, ownerId, today)).toHaveLength(1);
});

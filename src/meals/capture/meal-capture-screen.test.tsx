// @vitest-environment jsdom
import { productToTemplateItem } from '../meal-items';
import { MealCaptureScreen } from './meal-capture-screen';
import '@/platform/pretend-phone';
import { render, screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { setAiConsent } from '@/ai/ai-consent';
import type { AiProvider } from '@/ai/ai-provider';
import { DemoAiProvider } from '@/ai/demo-ai-provider';
import { pictures } from '@/platform/pictures';
import { getMeals } from '@/store/meals';
import { MemoryStore } from '@/store/memory-store';
import { onWritten } from '@/store/owner-lock';
import { TestApp } from '@/testing/app';
import { testProduct } from '@/testing/foods';
import { openAt } from '@/testing/router';

vi.mock('@/platform/pictures', () => ({ pictures: { choose: vi.fn() } }));
vi.mock('../photos/meal-photos', () => ({
  keepMealPhoto: async (_: string, address: string) => `kept:${address}`,
  readMealPhoto: async (_: string, address: string) => address,
}));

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

const open = () =>
  render(
    <TestApp app={{ store, ai, today: '2026-03-02' }}>
      <MealCaptureScreen />
    </TestApp>,
  );
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
const meals = () => store.all('meal', {});

test('before the person agrees nothing is written and nothing is sent', async () => {
  open();
  await press('בחירה מהגלריה');
  await press('ביטול');
  expect(await screen.findByText('בחירה מהגלריה')).toBeTruthy();
  expect(await meals()).toEqual([]);
  expect(estimateMeal).not.toHaveBeenCalled();
});

test('an estimate that comes after it was cancelled changes nothing; the photo stays', async () => {
  await setAiConsent(true);
  const late = Promise.withResolvers<Awaited<ReturnType<AiProvider['estimateMeal']>>>();
  estimateMeal.mockReturnValueOnce(late.promise).mockReturnValue(new Promise(() => undefined));
  open();
  await press('בחירה מהגלריה');
  await waitFor(() => expect(estimateMeal).toHaveBeenCalled());
  await press('ביטול');
  late.resolve({ title: 'צלחת', items: [], openQuestions: [], missingFields: [] });
  await press('בחירה מהגלריה');
  const draft = { status: 'draft', date: '2026-03-01', photoUri: 'kept:file:///plate.jpg' };
  await waitFor(async () => expect(await meals()).toMatchObject([draft, draft]));
  expect(screen.queryByDisplayValue('צלחת')).toBeNull();
});

test('a meal that was begun stays as far as it had come, and typing it wakes no other screen', async () => {
  const begun = open();
  await press('רישום ידני');
  await waitFor(async () => expect(await meals()).toHaveLength(1));
  const news = vi.fn();
  const stopListening = onWritten(news);
  await userEvent.type(await screen.findByLabelText('מרכיב 1'), 'תפוח');
  begun.unmount();
  await waitFor(async () => {
    expect(await store.all('meal_item', {})).toMatchObject([{ name: 'תפוח' }]);
  });
  stopListening();
  expect(news).not.toHaveBeenCalled();
  expect(await meals()).toHaveLength(1);

  const looked = open();
  await press('רישום ידני');
  await waitFor(async () => expect(await meals()).toHaveLength(2));
  looked.unmount();
  await waitFor(async () => expect(await getMeals(store, 'owner-1', '2026-03-01')).toHaveLength(1));
});

test('a meal by hand stays private, and comes again under the names of what is in it', async () => {
  open();
  await press('רישום ידני');
  await userEvent.type(await screen.findByLabelText('מרכיב 1'), 'חטיף אורז');
  await press('הבא');
  expect(screen.getByText(/^לארוחה הזאת לא צורפה תמונה/)).toBeTruthy();
  await press('אישור ושמירה');
  await screen.findByRole('button', { name: 'סיום' });
  const saved = { title: 'ארוחה', status: 'confirmed', slot: 'lunch', shareMode: 'private' };
  expect(await meals()).toMatchObject([saved]);
  expect(await store.all('meal_template', {})).toMatchObject([{ title: 'חטיף אורז' }]);
});

test('where no photo can be picked, trying again leads to writing', async () => {
  vi.mocked(pictures.choose).mockRejectedValue(new Error('no gallery'));
  open();
  await press('בחירה מהגלריה');
  await press('ניסיון חוזר');
  expect(await screen.findByLabelText('מרכיב 1')).toBeTruthy();
});

test('an estimate that failed is asked for again in the same draft, whatever it names its foods', async () => {
  await setAiConsent(true);
  const estimate = (databaseId: string) => ({
    ...{ title: 'צלחת', openQuestions: [], missingFields: [] },
    items: [
      { ...productToTemplateItem(testProduct()), dataSource: 'food-database' as const, databaseId },
      {
        ...productToTemplateItem(testProduct()),
        dataSource: 'food-database' as const,
        databaseId: 'x'.repeat(300),
      },
    ],
  });
  estimateMeal.mockRejectedValueOnce(new Error('offline')).mockResolvedValue(estimate('moh:12'));
  open();
  await press('בחירה מהגלריה');
  await press('ניסיון חוזר');
  await press('הבא');
  await userEvent.click((await screen.findAllByRole('button', { name: 'חזרה' })).at(-1) as Element);
  await press('הבא');
  await press('אישור ושמירה');
  await screen.findByRole('button', { name: 'סיום' });
  expect(await meals()).toMatchObject([{ title: 'צלחת', status: 'confirmed', shareMode: 'photo' }]);
  const ids = (await store.all('meal_item', {})).map(({ databaseId }) => databaseId);
  expect(ids).toEqual(['moh:12', null]);
});

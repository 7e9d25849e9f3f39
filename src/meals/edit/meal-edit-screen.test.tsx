// @vitest-environment jsdom
import { newManualItem, updatePayload } from '../editor/editable-item';
import { MealEditScreen } from './meal-edit-screen';
import '@/platform/pretend-phone';
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { system } from '@/platform/system';
import { updateMeal } from '@/store/meal-edit';
import { createConfirmedMeal, createMealDraft, getMealById } from '@/store/meals';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';

vi.mock('@/platform/system', () => ({ system: { ask: vi.fn(), announce: vi.fn() } }));

const owner = { ownerId: 'owner-1', timezone: 'Asia/Jerusalem' };
const when = { ...owner, date: '2026-03-01', slot: 'lunch', photoUri: null } as const;
const apple = { ...updatePayload(newManualItem()), name: 'תפוח', kcal: 52 };
let store: MemoryStore;

beforeEach(async () => {
  vi.clearAllMocks();
  store = new MemoryStore();
  await store.init();
});

function open(mealId: string) {
  openAt(`/meal/${mealId}`, { mealId });
  render(
    <TestApp app={{ store }}>
      <MealEditScreen />
    </TestApp>,
  );
}
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
const confirmed = async () => {
  const meal = { ...when, title: 'פרי', shareMode: 'private', items: [apple] } as const;
  return (await createConfirmedMeal(store, meal)).meal;
};

test('an unfinished meal is confirmed once it has a name and an item', async () => {
  const { id } = await createMealDraft(store, when);
  open(id);
  const save = await screen.findByRole('button', { name: 'שמירת השינויים' });
  const [add] = screen.getAllByRole('button', { name: 'הוספת מרכיב' });
  await userEvent.click(add as Element);
  await userEvent.type(screen.getByLabelText('מרכיב 1'), 'תפוח');
  // The field is still in use.
  await userEvent.type(screen.getByLabelText('תפוח, קלוריות'), '52');
  expect(save.getAttribute('aria-disabled')).toBe('true');
  await userEvent.type(screen.getByLabelText('שם הארוחה'), 'פרי');
  await press('שמירת השינויים');
  expect(await screen.findByText('השינויים נשמרו')).toBeTruthy();
  expect(await getMealById(store, owner.ownerId, id)).toMatchObject({
    meal: { status: 'confirmed', title: 'פרי' },
    items: [{ name: 'תפוח', kcal: 52 }],
  });
});

test('a meal that changed elsewhere is not overwritten', async () => {
  const { id, revision } = await confirmed();
  open(id);
  const title = await screen.findByLabelText('שם הארוחה');
  const change = { ownerId: owner.ownerId, mealId: id, expectedRevision: revision } as const;
  await updateMeal(store, { ...change, title: 'מלון', shareMode: 'private', items: [apple] });
  await userEvent.type(title, ' קיץ');
  await press('שמירת השינויים');
  await press('טעינת הגרסה העדכנית');
  expect(await screen.findByDisplayValue('מלון')).toBeTruthy();
});

test('nothing that was changed is lost without a question', async () => {
  const { id } = await confirmed();
  open(id);
  await press('ביטול');
  expect(router.back).toHaveBeenCalledTimes(1);
  await userEvent.type(screen.getByLabelText('שם הארוחה'), ' קיץ');
  vi.mocked(system.ask).mockResolvedValueOnce('stay').mockResolvedValueOnce('leave');
  await press('ביטול');
  expect(router.back).toHaveBeenCalledTimes(1);
  await press('ביטול');
  expect(router.back).toHaveBeenCalledTimes(2);
});

test('somebody else’s meal is not found', async () => {
  const { id } = await createMealDraft(store, { ...when, ownerId: 'dan' });
  open(id);
  expect(await screen.findByText('הארוחה לא נמצאה')).toBeTruthy();
});

// @vitest-environment jsdom
import { newManualItem, updatePayload } from '../editor/editable-item';
import { MealEditScreen } from './meal-edit-screen';
import '@/platform/pretend-phone';
import { fireEvent, render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { updateMeal } from '@/store/meal-edit';
import { createConfirmedMeal, createMealDraft, getMealById } from '@/store/meals';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { openAt, router } from '@/testing/router';

vi.mock('@/platform/system', () => ({ system: { ask: vi.fn(), announce: vi.fn() } }));

const { common, journal, meal, uiJournal } = he;
const owner = { ownerId: 'owner-1', timezone: 'Asia/Jerusalem' };
const when = { ...owner, date: '2026-03-01', slot: 'lunch', photoUri: null } as const;
const apple = { ...updatePayload(newManualItem()), name: 'תפוח', kcal: 52 };
let store: MemoryStore;

beforeEach(async () => {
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

test('confirms a draft once it has a name and an item', async () => {
  const { id } = await createMealDraft(store, when);
  open(id);
  const save = await screen.findByRole('button', { name: meal.saveChanges });
  const [add] = screen.getAllByRole('button', { name: meal.addItem });
  await userEvent.click(add as Element);
  await userEvent.type(screen.getByLabelText(`${meal.itemName} 1`), 'תפוח');
  // Without leaving the field.
  await userEvent.type(screen.getByLabelText(`תפוח, ${journal.calories}`), '52');
  expect(save.getAttribute('aria-disabled')).toBe('true');
  await userEvent.type(screen.getByLabelText(uiJournal.mealName), 'פרי');
  await press(meal.saveChanges);
  expect(await screen.findByText(meal.editSavedTitle)).toBeTruthy();
  expect(await getMealById(store, owner.ownerId, id)).toMatchObject({
    meal: { status: 'confirmed', title: 'פרי' },
    items: [{ name: 'תפוח', kcal: 52 }],
  });
});

test('does not overwrite a meal that has changed since it was opened', async () => {
  const { id, revision } = await confirmed();
  open(id);
  const title = await screen.findByLabelText(uiJournal.mealName);
  const change = { ownerId: owner.ownerId, mealId: id, expectedRevision: revision } as const;
  await updateMeal(store, { ...change, title: 'מלון', shareMode: 'private', items: [apple] });
  await userEvent.type(title, ' קיץ');
  await press(meal.saveChanges);
  await press(meal.loadLatest);
  expect(await screen.findByDisplayValue('מלון')).toBeTruthy();
});

test('asks before leaving with unsaved changes', async () => {
  const { id } = await confirmed();
  open(id);
  await press(common.cancel);
  expect(router.back).toHaveBeenCalledTimes(1);
  await userEvent.type(screen.getByLabelText(uiJournal.mealName), ' קיץ');
  vi.mocked(system.ask).mockResolvedValueOnce('stay').mockResolvedValueOnce('leave');
  await press(common.cancel);
  expect(router.back).toHaveBeenCalledTimes(1);
  await press(common.cancel);
  expect(router.back).toHaveBeenCalledTimes(2);
});

test('discards an invalid number when its field disappears without a blur, as on a phone', async () => {
  const { id } = await confirmed();
  open(id);
  await press(`${meal.editItemDetails}: תפוח`);
  await userEvent.type(screen.getByLabelText(`תפוח, ${journal.calories}`), '999999');
  const save = screen.getByRole('button', { name: meal.saveChanges });
  expect(save.getAttribute('aria-disabled')).toBe('true');
  fireEvent.click(screen.getByRole('button', { name: `${meal.closeItemEdit}: תפוח` }));
  expect(save.getAttribute('aria-disabled')).toBeNull();
});

test('says why a meal cannot be saved, and announces a removed ingredient', async () => {
  const { id } = await confirmed();
  open(id);
  await press(`${meal.editItemDetails}: תפוח`);
  expect(screen.queryByText(meal.editInvalidBody)).toBeNull();
  const name = screen.getByLabelText(`${meal.itemName} 1`);
  await userEvent.clear(name);
  expect(screen.getByText(meal.editInvalidBody)).toBeTruthy();
  await userEvent.type(name, 'אגס');
  await press(`${common.delete}: אגס`);
  expect(system.announce).toHaveBeenLastCalledWith(`${common.deleted}: אגס`);
});

test('does not find the meal of another owner', async () => {
  const { id } = await createMealDraft(store, { ...when, ownerId: 'dan' });
  open(id);
  expect(await screen.findByText(meal.editNotFoundTitle)).toBeTruthy();
});

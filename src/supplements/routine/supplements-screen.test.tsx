// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { supplementRemindersKey } from '@/store/keys';
import { getSupplements } from '@/store/supplements';
import { TestApp } from '@/testing/app';
import { emptyStore, type TestStore } from '@/testing/stores';
import { getSupplementReminders } from '../supplement-reminders';
import { SupplementsScreen } from './supplements-screen';

let store: TestStore;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const { common, supplements } = he;
const timeLabel = (number: number) => `${supplements.reminderTimes} ${number}`;
const ownerId = 'owner-1';
const reminderOf = (supplementId: string) => ({
  supplementId,
  enabled: true,
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  times: ['08:00'],
  frequency: 'daily' as const,
});

/** Opens the screen with these items, of which all but the last have a reminder. */
async function show(names: string[]) {
  store = await emptyStore();
  await store.upsertMany(
    'supplement',
    names.map((name, index) => ({
      id: `item-${index}`,
      ownerId,
      name,
      timingKey: 'daily',
      active: 1,
    })),
  );
  await store.upsert('app_meta', {
    key: supplementRemindersKey(ownerId),
    value: JSON.stringify(names.slice(0, -1).map((_, index) => reminderOf(`item-${index}`))),
    updatedAt: '',
  });
  render(
    <TestApp app={{ store }}>
      <SupplementsScreen />
    </TestApp>,
  );
}

const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));
const openRoutine = async () =>
  userEvent.click(await screen.findByRole('tab', { name: supplements.routineTab }));

test('refuses an invalid time with everything kept, and stores a repeated one once', async () => {
  await show([]);
  await press(supplements.add);
  await press(supplements.medicationKind);
  await userEvent.type(screen.getByLabelText(supplements.nameLabel), 'אקמול');
  const time = screen.getByLabelText(timeLabel(1));
  for (const typed of ['2560', '8', '8:30']) {
    await userEvent.clear(time);
    await userEvent.type(time, typed);
    await press(supplements.saveItem);
    expect(await screen.findByText(supplements.reminderInvalidSchedule)).toBeTruthy();
    expect(await getSupplements(store, ownerId)).toEqual([]);
  }

  await press(supplements.reminderAddTime);
  for (const field of [time, screen.getByLabelText(timeLabel(2))]) {
    await userEvent.clear(field);
    await userEvent.type(field, '0730');
  }
  await press(supplements.saveItem);
  expect(await screen.findByText(supplements.savedItem)).toBeTruthy();
  const [item] = await getSupplements(store, ownerId);
  expect(item?.name).toBe('אקמול');
  expect(await getSupplementReminders(store, ownerId)).toEqual([
    { ...reminderOf(item?.id ?? ''), times: ['07:30'], kind: 'medication' },
  ]);
});

test('another day or a cancelled edit clears the notice of the item that was saved', async () => {
  await show(['ברזל']);
  await openRoutine();
  const save = async () => {
    await press(`${supplements.editItem}, ברזל`);
    await press(supplements.saveItem);
    await screen.findByText(supplements.savedItem);
  };
  await save();
  await userEvent.click(screen.getByRole('tab', { name: supplements.todayTab }));
  await press(supplements.previousDay);
  expect(screen.queryByText(supplements.savedItem)).toBeNull();
  await openRoutine();
  await save();

  await press(`${supplements.editItem}, ברזל`);
  await press(common.cancel);
  await screen.findByRole('button', { name: supplements.add });
  expect(screen.queryByText(supplements.savedItem)).toBeNull();
});

test('saves nothing of an item with a thirteenth reminder', async () => {
  const names = Array.from({ length: 13 }, (_, index) => `פריט ${index}`);
  await show(names);
  await openRoutine();
  await press(`${supplements.editItem}, פריט 12`);
  await userEvent.type(screen.getByLabelText(supplements.nameLabel), ' חדש');
  await press(supplements.saveItem);
  expect(await screen.findByText(supplements.reminderLimit)).toBeTruthy();
  expect((await getSupplements(store, ownerId)).map(({ name }) => name)).toEqual(names);

  await press(common.cancel);
  await press(`${supplements.editItem}, פריט 3`);
  await userEvent.type(screen.getByLabelText(supplements.nameLabel), ' חדש');
  await press(supplements.saveItem);
  expect(await screen.findByText('פריט 3 חדש')).toBeTruthy();
});

test('a weekly item rings on the pressed day alone', async () => {
  await show([]);
  await press(supplements.add);
  await press(supplements.medicationKind);
  await userEvent.type(screen.getByLabelText(supplements.nameLabel), 'מתוטרקסט');
  await press(supplements.frequencyWeekly);
  await press(supplements.saveItem);
  expect(await screen.findByText(supplements.reminderInvalidSchedule)).toBeTruthy();

  await press(`${supplements.reminderTue} ${supplements.reminderOff}`);
  await press(supplements.reminderAddTime);
  const evening = screen.getByLabelText(timeLabel(2));
  await userEvent.clear(evening);
  await userEvent.type(evening, '2000');
  await press(supplements.saveItem);
  await screen.findByText(supplements.savedItem);
  const [reminder] = await getSupplementReminders(store, ownerId);
  expect(reminder).toMatchObject({ weekdays: [2], times: ['08:00', '20:00'] });
});

test('an added time takes the focus, and each time has its own labels', async () => {
  await show([]);
  await press(supplements.add);
  await press(supplements.reminderAddTime);
  expect(document.activeElement).toBe(screen.getByLabelText(timeLabel(2)));
  await press(`${supplements.reminderRemoveTime} 08:00`);
  expect(screen.getByLabelText(timeLabel(1))).toHaveProperty('value', '12:00');
});

test('removes the reminder together with its item', async () => {
  await show(['ברזל', 'אבץ', 'סידן']);
  await openRoutine();
  await press(`${supplements.remove}, ברזל`);
  expect(document.activeElement?.textContent).toBe(supplements.removeConfirmTitle);
  await press(supplements.removeConfirm);
  expect(await screen.findByText(supplements.removed)).toBeTruthy();
  expect((await getSupplements(store, ownerId)).map(({ name }) => name)).toEqual(['אבץ', 'סידן']);
  expect(await getSupplementReminders(store, ownerId)).toEqual([reminderOf('item-1')]);
});

test('reports a dose that could not be logged, and logs it at the second press', async () => {
  await show(['ברזל', 'אבץ']);
  const upsert = vi.spyOn(store, 'upsert').mockRejectedValueOnce(new Error('disk full'));
  await press(`${supplements.tookAction}, ברזל`);
  expect(await screen.findByText(supplements.logFailed)).toBeTruthy();
  upsert.mockRestore();
  await press(`${supplements.tookAction}, ברזל`);
  expect(await screen.findByText(supplements.logged)).toBeTruthy();
  expect(await screen.findByText(supplements.taken)).toBeTruthy();
});

test('a postponed dose can still be taken, and keeps its place', async () => {
  await show(['אבץ', 'ברזל', 'סידן']);
  await press(`${supplements.showOptions}, אבץ`);
  await press(`${supplements.postponeAction}, אבץ`);
  expect(await screen.findByText(supplements.postponed)).toBeTruthy();
  await press(`${supplements.tookAction}, אבץ`);
  expect(await screen.findByText(supplements.taken)).toBeTruthy();
  const names = screen.getAllByText(/^(אבץ|ברזל|סידן)$/).map(({ textContent }) => textContent);
  expect(names).toEqual(['אבץ', 'ברזל', 'סידן']);
});

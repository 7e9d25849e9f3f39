// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { supplementRemindersKey } from '@/store/keys';
import { getSupplements } from '@/store/supplements';
import { TestApp } from '@/testing/app';
import { stores, type TestStore } from '@/testing/stores';
import { getSupplementReminders } from '../supplement-reminders';
import { SupplementsScreen } from './supplements-screen';

let store: TestStore;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const ownerId = 'owner-1';
const reminderOf = (supplementId: string) => ({
  supplementId,
  enabled: true,
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  times: ['08:00'],
  frequency: 'daily' as const,
});

/** The routine holds these; all but the last have a reminder. */
async function show(names: string[]) {
  store = await (stores[1] as { emptyStore: () => Promise<TestStore> }).emptyStore();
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
const openRoutine = async () => userEvent.click(await screen.findByRole('tab', { name: 'השגרה' }));

test('a medicine with a time that cannot be is not saved, and nothing typed is lost', async () => {
  await show([]);
  await press('הוספת ויטמין או כדור קבוע');
  await press('תרופה קבועה');
  await userEvent.type(screen.getByLabelText('שם הוויטמין או התרופה'), 'אקמול');
  const time = screen.getByLabelText('שעה 1');
  await userEvent.clear(time);
  await userEvent.type(time, '2560');
  await press('שמירת הפריט והתזכורת');
  expect(await screen.findByText(/^בדקו שהשעות בתבנית/)).toBeTruthy();
  expect(await getSupplements(store, ownerId)).toEqual([]);

  await userEvent.clear(time);
  await userEvent.type(time, '0730');
  await press('שמירת הפריט והתזכורת');
  expect(await screen.findByText('הפריט נשמר בשגרה')).toBeTruthy();
  const [item] = await getSupplements(store, ownerId);
  expect(item?.name).toBe('אקמול');
  expect(await getSupplementReminders(store, ownerId)).toEqual([
    { ...reminderOf(item?.id ?? ''), times: ['07:30'], kind: 'medication' },
  ]);
});

test('where there is no room for a thirteenth reminder, nothing is written', async () => {
  const names = Array.from({ length: 13 }, (_, index) => `פריט ${index}`);
  await show(names);
  await openRoutine();
  await press('עריכה, פריט 12');
  await userEvent.type(screen.getByLabelText('שם הוויטמין או התרופה'), ' חדש');
  await press('שמירת הפריט והתזכורת');
  expect(await screen.findByText(/^אפשר להגדיר תזכורות לעד 12/)).toBeTruthy();
  expect((await getSupplements(store, ownerId)).map(({ name }) => name)).toEqual(names);

  await press('ביטול');
  await press('עריכה, פריט 3');
  await userEvent.type(screen.getByLabelText('שם הוויטמין או התרופה'), ' חדש');
  await press('שמירת הפריט והתזכורת');
  expect(await screen.findByText('פריט 3 חדש')).toBeTruthy();
});

test('an added hour is the next to be typed, and each can be told from the others', async () => {
  await show([]);
  await press('הוספת ויטמין או כדור קבוע');
  await press('הוספת שעה');
  expect(document.activeElement).toBe(screen.getByLabelText('שעה 2'));
  await press('הסרת השעה 08:00');
  expect(screen.getByLabelText('שעה 1')).toHaveProperty('value', '12:00');
});

test('a removed item takes its reminder along', async () => {
  await show(['ברזל', 'אבץ', 'סידן']);
  await openRoutine();
  await press('הסרה, ברזל');
  expect(document.activeElement?.textContent).toBe('להסיר מהשגרה?');
  await press('הסרה מהשגרה');
  expect(await screen.findByText('הפריט הוסר מהשגרה')).toBeTruthy();
  expect((await getSupplements(store, ownerId)).map(({ name }) => name)).toEqual(['אבץ', 'סידן']);
  expect(await getSupplementReminders(store, ownerId)).toEqual([reminderOf('item-1')]);
});

test('a dose that could not be written says so, and can be pressed again', async () => {
  await show(['ברזל', 'אבץ']);
  const upsert = vi.spyOn(store, 'upsert').mockRejectedValueOnce(new Error('disk full'));
  await press('לקחתי, ברזל');
  expect(await screen.findByText('לא הצלחנו לרשום את הנטילה. נסו שוב.')).toBeTruthy();
  upsert.mockRestore();
  await press('לקחתי, ברזל');
  expect(await screen.findByText('התיעוד נשמר')).toBeTruthy();
  expect(await screen.findByText('נלקח')).toBeTruthy();
});

test('a dose that was put off can still be taken, and stays in its place', async () => {
  await show(['אבץ', 'ברזל', 'סידן']);
  await press('אפשרויות נוספות, אבץ');
  await press('אחר כך, אבץ');
  expect(await screen.findByText('נדחה')).toBeTruthy();
  await press('לקחתי, אבץ');
  expect(await screen.findByText('נלקח')).toBeTruthy();
  const names = screen.getAllByText(/^(אבץ|ברזל|סידן)$/).map(({ textContent }) => textContent);
  expect(names).toEqual(['אבץ', 'ברזל', 'סידן']);
});

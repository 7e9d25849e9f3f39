// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { logCigarette } from '../cigarette-log';
import { SmokingScreen } from './smoking-screen';

let store: MemoryStore;
const timezone = 'Asia/Jerusalem';
const smoke = (at = new Date()) => logCigarette(store, { ownerId: 'owner-1', timezone, at });

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
});

const open = () =>
  render(
    <TestApp app={{ store }}>
      <SmokingScreen />
    </TestApp>,
  );
const press = async (label: string) => {
  const button = await screen.findByRole('button', { name: label });
  // Until what it began has ended, since the next press would do nothing before.
  await act(async () => fireEvent.click(button));
};
const sees = (text: string) => screen.findByText(text);

test('one press logs, one takes it back, and a day can be marked as smoke-free', async () => {
  open();
  await sees('עוד לא נרשם היום');
  await press('רשמתי סיגריה');
  await sees('סיגריה אחת');
  await press('ביטול הרישום האחרון');
  await press('היום לא עישנתי');
  await sees('סומן: יום בלי עישון');
  await press('ביטול הסימון');
  await sees('עוד לא נרשם היום');

  await press('אתמול לא עישנתי');
  await sees('סומן: יום בלי עישון');
  expect(await store.all('smoke_free_day')).toHaveLength(1);
});

test('a day on which a button of the notification has just logged one is not marked', async () => {
  open();
  await sees('עוד לא נרשם היום');
  await smoke();
  await press('היום לא עישנתי');
  await sees('סיגריה אחת');
  await sees('כבר נרשמה היום סיגריה, ולכן אי אפשר לסמן את היום כיום בלי עישון.');
});

test('of a long day the last ones are seen first, and the others when asked for', async () => {
  for (let count = 0; count < 8; count += 1) await smoke();
  open();
  await sees('סיגריה 8');
  expect(screen.queryByText('סיגריה 3')).toBeNull();
  await press('עוד רישומים');
  await sees('סיגריה 1');
  expect(screen.getByRole('figure', { name: /^ההיסטוריה שלך\. .׳ 8$/ })).toBeTruthy();
});

test('a record that cannot be read is no empty one', async () => {
  vi.spyOn(store, 'all').mockRejectedValueOnce(new Error('locked'));
  open();
  await press('ניסיון חוזר');
  await sees('עוד לא נרשם היום');
});

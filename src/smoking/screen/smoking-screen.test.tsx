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
});

test('a day on which a button of the notification has just logged one is not marked', async () => {
  open();
  await sees('עוד לא נרשם היום');
  await smoke();
  await press('היום לא עישנתי');
  await sees('סיגריה אחת');
  await sees('כבר נרשמה היום סיגריה, ולכן אי אפשר לסמן את היום כיום בלי עישון.');
});

test('every cigarette is listed with its time, those of earlier days when asked for', async () => {
  const morning = (date: string) => new Date(`${date}T08:00:09Z`);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T12:00Z') });
  for (let day = 4; day < 10; day += 1) {
    for (let count = 0; count < 6; count += 1) await smoke(morning(`2026-03-0${day}`));
  }
  await smoke(morning('2026-03-10'));
  open();
  await sees('עוד אחת');
  expect(await screen.findAllByText(/10:00:09/)).toHaveLength(1);
  await press('שעות הסיגריות בימים קודמים');
  expect(screen.getAllByText(/10:00:09/)).toHaveLength(31);
  await press('עוד רישומים');
  expect(screen.getAllByText(/10:00:09/)).toHaveLength(37);
  vi.useRealTimers();
});

test('a record that cannot be read is no empty one', async () => {
  vi.spyOn(store, 'all').mockRejectedValueOnce(new Error('locked'));
  open();
  await press('ניסיון חוזר');
  await sees('עוד לא נרשם היום');
});

// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { logCigarette } from '../cigarette-log';
import { SmokingScreen } from './smoking-screen';

const { common, smoking } = he;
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
  // Waits for the action to end: the next press would be ignored before.
  await act(async () => fireEvent.click(button));
};
const sees = (text: string) => screen.findByText(text);

test('logs a cigarette, deletes it again, and marks the day as smoke-free', async () => {
  open();
  await sees(smoking.todayUnknown);
  await press(smoking.logAction);
  await sees(counted(1, 'cigarettes'));
  await press(smoking.undo);
  await press(smoking.markFree);
  await sees(smoking.markedFree);
  await press(smoking.unmarkFree);
  await sees(smoking.todayUnknown);
});

test('refuses to mark a day on which the notification has just logged a cigarette', async () => {
  open();
  await sees(smoking.todayUnknown);
  await smoke();
  await press(smoking.markFree);
  await sees(counted(1, 'cigarettes'));
  await sees(smoking.markRefused);
});

test('lists the cigarettes of today with their times, and those of earlier days on request', async () => {
  const morning = (date: string) => new Date(`${date}T08:00:09Z`);
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T12:00Z') });
  for (let day = 4; day < 10; day += 1) {
    for (let count = 0; count < 6; count += 1) await smoke(morning(`2026-03-0${day}`));
  }
  await smoke(morning('2026-03-10'));
  open();
  await sees(smoking.logAgain);
  expect(await screen.findAllByText(/10:00:09/)).toHaveLength(1);
  await press(smoking.showEntries);
  expect(screen.getAllByText(/10:00:09/)).toHaveLength(31);
  await press(smoking.moreEntries);
  expect(screen.getAllByText(/10:00:09/)).toHaveLength(37);
});

test('offers to try again when the log cannot be read', async () => {
  vi.spyOn(store, 'all').mockRejectedValueOnce(new Error('locked'));
  open();
  await press(common.retry);
  await sees(smoking.todayUnknown);
});

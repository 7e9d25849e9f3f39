// @vitest-environment jsdom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { ActionButton, NotificationRequest } from '../notifications/types';

const taken: ActionButton = { id: 'taken', title: 'לקחתי', opensApp: false };
const reminder: NotificationRequest = {
  id: 'ovra-supplement-d3',
  content: {
    title: 'ויטמין D',
    body: 'הגיע הזמן',
    channelId: 'reminders',
    categoryId: 'dose',
    data: { supplementId: 'd3' },
  },
  trigger: { kind: 'daily', hour: 8, minute: 0 },
};

/** Loads everything anew, as a reload of the page does. What the phone remembers stays. */
async function startApplication() {
  vi.resetModules();
  const { notificationService: notifications } = await import('.');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  return { notifications, phone };
}

// The first loading is slow on a busy machine; no test should run out of time for it.
beforeAll(async () => {
  await startApplication();
}, 60_000);

beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers({ now: new Date('2026-03-10T07:00') });
});
afterEach(() => {
  vi.useRealTimers();
});

test('a button in the tray wakes the task without opening the application', async () => {
  const { notifications, phone } = await startApplication();
  const task = vi.fn(async () => undefined);
  const listener = vi.fn();
  notifications.answerInBackground('dose-task', task);
  notifications.onAnswer(listener);
  await notifications.requestPermission();
  await notifications.setCategory('dose', [taken]);
  await notifications.schedule(reminder);

  phone.application.leave();
  vi.advanceTimersByTime(3_600_000);
  await phone.notifications.press('ovra-supplement-d3', 'taken');

  const answer = {
    actionId: 'taken',
    notificationId: 'ovra-supplement-d3',
    deliveredAt: new Date('2026-03-10T08:00').getTime(),
    data: { supplementId: 'd3' },
  };
  expect(task).toHaveBeenCalledExactlyOnceWith(answer);
  expect(listener).toHaveBeenCalledExactlyOnceWith(answer);
  expect(phone.application.isInFront()).toBe(false);
});

test('what was due while the page was closed waits in the tray, once', async () => {
  const first = await startApplication();
  await first.notifications.requestPermission();
  await first.notifications.schedule(reminder);

  vi.clearAllTimers();
  vi.setSystemTime(new Date('2026-03-13T12:00'));
  const { notifications, phone } = await startApplication();

  expect(await notifications.presented()).toEqual([
    {
      id: 'ovra-supplement-d3',
      data: { supplementId: 'd3' },
      deliveredAt: new Date('2026-03-13T08:00').getTime(),
    },
  ]);
  expect(phone.notifications.scheduled()).toEqual([
    { id: 'ovra-supplement-d3', title: 'ויטמין D', dueAt: new Date('2026-03-14T08:00').getTime() },
  ]);
});

test.each([
  { when: 'the permission is missing', prepare: 'no permission', shown: 0 },
  { when: 'the person switched its channel off', prepare: 'blocked channel', shown: 0 },
  { when: 'the application is in front', prepare: 'in front', shown: 1 },
  { when: 'nothing stands in the way', prepare: 'nothing', shown: 1 },
])('shows $shown entries when $when', async ({ prepare, shown }) => {
  const { notifications, phone } = await startApplication();
  await notifications.setChannel({ id: 'reminders', name: 'תזכורות', importance: 'high' });
  if (prepare !== 'no permission') await notifications.requestPermission();
  if (prepare !== 'in front') phone.application.leave();
  if (prepare === 'blocked channel') phone.notifications.blockChannel('reminders', true);

  await notifications.schedule({ ...reminder, trigger: { kind: 'now' } });

  expect(phone.notifications.entries()).toHaveLength(shown);
});

// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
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

/** Loads all modules again, as a reload of the page does. The phone's state in local storage stays. */
async function startApplication() {
  vi.resetModules();
  const { notificationService: notifications } = await import('.');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  return { notifications, phone };
}

// The first import is slow on a busy machine, and must not count towards a test's timeout.
beforeAll(async () => {
  await startApplication();
}, 60_000);

beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers({ now: new Date('2026-03-10T07:00') });
});

test('a notification button runs the background task without opening the application', async () => {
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

test('shows a repeating notification once that was due several times while the page was closed', async () => {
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
  { when: 'its channel is blocked', prepare: 'blocked channel', shown: 0 },
  { when: 'the application is in the foreground', prepare: 'in front', shown: 1 },
  { when: 'the application is in the background', prepare: 'nothing', shown: 1 },
])('shows $shown notifications when $when', async ({ prepare, shown }) => {
  const { notifications, phone } = await startApplication();
  await notifications.setChannel({ id: 'reminders', name: 'תזכורות', importance: 'high' });
  if (prepare !== 'no permission') await notifications.requestPermission();
  if (prepare !== 'in front') phone.application.leave();
  if (prepare === 'blocked channel') phone.notifications.blockChannel('reminders', true);

  await notifications.schedule({ ...reminder, trigger: { kind: 'now' } });

  expect(phone.notifications.entries()).toHaveLength(shown);
});

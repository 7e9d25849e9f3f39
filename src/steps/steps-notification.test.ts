// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import type { StepsNotification } from './steps-notification';

const today: StepsNotification = {
  steps: 6400,
  target: 8000,
  sourceNote: 'Fitbit',
  hideContentOnLockScreen: false,
  until: new Date('2026-03-11T00:00'),
};

async function startApplication(allowed = true) {
  vi.resetModules();
  const steps = await import('./steps-notification');
  const { notificationService } = await import('@/platform/pretend-phone');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  if (allowed) phone.permissions.set('notifications', 'granted');
  const body = () => phone.notifications.entries()[0]?.body;
  return { ...steps, phone, body, service: notificationService };
}

// Loads the modules before the first test, which could time out on a busy machine.
beforeAll(async () => {
  await startApplication(false);
}, 60_000);

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T20:00') });
});

test.each([
  { input: today, body: '6,400 מתוך 8,000 · 80% · Fitbit' },
  { input: { ...today, steps: 12_000, sourceNote: null }, body: '12,000 מתוך 8,000 · 100%' },
  { input: { ...today, hideContentOnLockScreen: true }, body: he.health.stepsNotificationPrivate },
])('shows "$body"', async ({ input, body: expected }) => {
  const { showStepsNotification, body } = await startApplication();
  expect(await showStepsNotification(input)).toBe('shown');
  expect(body()).toBe(expected);
});

test("replaces the numbers at the day's end, also while the application is closed", async () => {
  await (await startApplication()).showStepsNotification(today);
  vi.setSystemTime(new Date('2026-03-11T06:30'));
  const { body } = await startApplication();
  expect(body()).toBe(he.health.stepsNotificationPrivate);
});

test('neither shows a notification nor asks when the permission is missing', async () => {
  const { showStepsNotification, phone, body } = await startApplication(false);
  expect(await showStepsNotification(today)).toBe('no-permission');
  expect(body()).toBeUndefined();
  expect(phone.permissions.all().notifications.state).toBe('ask');
});

test('a hide cancels earlier shows, not later ones', async () => {
  const { showStepsNotification, hideStepsNotification, body } = await startApplication();
  const answers = await Promise.all([
    showStepsNotification(today),
    hideStepsNotification(),
    showStepsNotification({ ...today, steps: 7000, sourceNote: null }),
  ]);
  expect(answers).toEqual(['failed', undefined, 'shown']);
  expect(body()).toBe('7,000 מתוך 8,000 · 88%');
});

test('removes the notification when it is superseded while being shown', async () => {
  const { showStepsNotification, service, body } = await startApplication();
  const update = new AbortController();
  const schedule = service.schedule;
  vi.spyOn(service, 'schedule').mockImplementation(async (notification) => {
    await schedule(notification);
    update.abort();
  });
  expect(await showStepsNotification(today, update.signal)).toBe('failed');
  expect(body()).toBeUndefined();
});

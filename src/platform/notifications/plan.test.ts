// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest';
import { notifications } from '.';
import { keepNotificationsOf, removeNotifications, replaceScheduled } from './plan';
import type { NotificationData, NotificationRequest } from './types';

const reminder = (id: string, data?: NotificationData): NotificationRequest => ({
  id,
  content: { title: id, body: '', channelId: 'reminders', data },
  trigger: { kind: 'daily', hour: 10, minute: 0 },
});
/**
 * Decides by the id alone, so `alarm-7` is outside the plan being replaced.
 */
const isOfDrinks = (id: string) => id.startsWith('drink-');
/**
 * Sorted, so that the expectations do not depend on the order in which the notifications are
 * returned.
 */
const planned = async () => (await notifications.scheduled()).map(({ id }) => id).sort();

// The plan outlives a single test, so a predicate that accepts every id empties it first.
beforeEach(() => removeNotifications(() => true));

test('replaces earlier notifications of the same kind, and no others', async () => {
  await notifications.schedule(reminder('alarm-7'));
  await replaceScheduled([reminder('drink-10'), reminder('drink-12')], isOfDrinks);
  // `drink-12` is in both plans and must remain once, while `drink-10` is only in the earlier one
  // and must go.
  await replaceScheduled([reminder('drink-12'), reminder('drink-14')], isOfDrinks);
  expect(await planned()).toEqual(['alarm-7', 'drink-12', 'drink-14']);
});

test('removes the notifications of other owners', async () => {
  await notifications.requestPermission();
  // Shown at once instead of daily, so that the removal is also tested on a notification already
  // presented.
  const shown = { ...reminder('drink-9', { ownerId: 'dana' }), trigger: { kind: 'now' } } as const;
  await notifications.schedule(shown);
  await notifications.schedule(reminder('drink-10', { ownerId: 'dana' }));
  await notifications.schedule(reminder('drink-12', { ownerId: 'noa' }));
  // Carries no owner, so it must survive although it is not marked as belonging to 'noa'.
  await notifications.schedule(reminder('update'));
  await keepNotificationsOf('noa');
  expect(await planned()).toEqual(['drink-12', 'update']);
  expect(await notifications.presented()).toEqual([]);
});

/*
 * Feeds hand-made notification responses to `readAnswer` and checks what comes back: the whole
 * answer for each form the data can take, then the action id, the tap time, and null for a value
 * that is no response.
 */
import { expect, test } from 'vitest';
import { readAnswer } from './read-answer';

/**
 * `content` is unknown, so that malformed content can be passed in too.
 */
const response = (content: unknown, actionIdentifier = 'taken') => ({
  actionIdentifier,
  notification: { date: 1000, request: { identifier: 'reminder', content } },
});

test.each([
  { data: 'a record', content: { data: { owner: 'a' } }, read: { owner: 'a' } },
  { data: 'JSON text', content: { dataString: '{"owner":"a"}' }, read: { owner: 'a' } },
  { data: 'broken text', content: { dataString: '{"owner' }, read: {} },
  { data: 'a list', content: { dataString: '["a"]' }, read: {} },
  { data: 'nothing', content: null, read: {} },
])('reads an answer whose data is $data', ({ content, read }) => {
  expect(readAnswer(response(content), 'tap')).toEqual({
    actionId: 'taken',
    notificationId: 'reminder',
    deliveredAt: 1000,
    data: read,
  });
});

test('names a tap on the notification itself "default"', () => {
  // The second argument is the library's own name for a plain tap; only an equal identifier
  // becomes "default".
  expect(readAnswer(response({}, 'tap'), 'tap')?.actionId).toBe('default');
});

test('ignores a notification that has only arrived', () => {
  expect(readAnswer({ notification: null, data: {} }, 'tap')).toBeNull();
});

test.each([
  { ovraTappedAt: 1234, tappedAt: 1234 },
  { ovraTappedAt: 0, tappedAt: undefined },
  { ovraTappedAt: 12.5, tappedAt: undefined },
])('reads the time of a tap, $ovraTappedAt, as $tappedAt', ({ ovraTappedAt, tappedAt }) => {
  // The schema drops an invalid time instead of rejecting the response.
  expect(readAnswer({ ...response({}), ovraTappedAt }, 'tap')?.tappedAt).toBe(tappedAt);
});

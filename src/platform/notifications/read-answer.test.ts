import { expect, test } from 'vitest';
import { readAnswer } from './read-answer';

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

test('a tap on the notification itself has one name on every platform', () => {
  expect(readAnswer(response({}, 'tap'), 'tap')?.actionId).toBe('default');
});

test('a message that merely arrived is no answer', () => {
  expect(readAnswer({ notification: null, data: {} }, 'tap')).toBeNull();
});

test.each([
  { told: 1234, tappedAt: 1234 },
  { told: 0, tappedAt: undefined },
  { told: 12.5, tappedAt: undefined },
])('a phone that tells $told of the moment of a tap is understood as $tappedAt', (row) => {
  const answer = readAnswer({ ...response({}), ovraTappedAt: row.told }, 'tap');
  expect(answer?.tappedAt).toBe(row.tappedAt);
});

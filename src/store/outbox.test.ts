/*
 * Tests the outbox and its helper functions without a store. The queue tests cover repeated ids,
 * the states an operation passes through and what is purged; the others check edit conflicts,
 * ownership and tombstones on plain values.
 */
import { expect, test } from 'vitest';
import {
  applyTombstones,
  assertOwnership,
  ConflictError,
  detectEditConflict,
  Outbox,
  OwnershipError,
  planSignOut,
} from './outbox';

const drink = (id: string, now = '2026-03-01T08:00:00.000Z', ownerId = 'ada') => ({
  id,
  ownerId,
  kind: 'beverage.create',
  payload: { id, volumeMl: 200 },
  localTime: '10:00',
  utcTime: now,
  timezone: 'Asia/Jerusalem',
  now,
});

test('an operation is queued once, and refused with other content or another owner', () => {
  const outbox = new Outbox();
  const queued = outbox.enqueue(drink('a'));

  // The keys of the payload are in another order and the time differs, yet `toBe` demands the very
  // object queued first.
  expect(outbox.enqueue({ ...drink('a', 'later'), payload: { volumeMl: 200, id: 'a' } })).toBe(
    queued,
  );
  expect(() => outbox.enqueue({ ...drink('a'), payload: { id: 'a', volumeMl: 500 } })).toThrow(
    ConflictError,
  );
  expect(() => outbox.enqueue(drink('a', undefined, 'grace'))).toThrow(OwnershipError);
  expect(outbox.all()).toEqual([queued]);
});

test('only queued and failed operations are pending, oldest first', () => {
  const outbox = new Outbox();
  // Queued newest first, from the 9th for "new" down to the 5th for "conflict". The expected
  // order, "failed" from the 8th before "new", therefore comes from sorting and not from
  // insertion.
  for (const [index, id] of ['new', 'failed', 'flying', 'synced', 'conflict'].entries()) {
    outbox.enqueue(drink(id, `2026-03-0${9 - index}`));
  }
  for (const id of ['failed', 'flying', 'synced']) outbox.markInFlight(id, 'then');
  outbox.markFailed('failed', 'offline', 'then');
  outbox.markSynced('synced', 'then');
  outbox.markConflict('conflict', 'edited elsewhere', 'then');

  expect(outbox.pending('ada').map(({ id }) => id)).toEqual(['failed', 'new']);
  expect(outbox.get('failed')).toMatchObject({
    attempts: 1,
    lastError: 'offline',
    updatedAt: 'then',
  });
  expect(planSignOut(outbox, 'ada')).toMatchObject({ pendingCount: 2, requiresUserChoice: true });
  expect(planSignOut(outbox, 'grace')).toMatchObject({
    pendingCount: 0,
    requiresUserChoice: false,
  });
  expect(() => outbox.markSynced('unknown', 'then')).toThrow('פעולה לא נמצאה: unknown');
  // One of the five operations is synced. The other four go with the account, whatever their
  // state.
  expect(outbox.purgeSynced()).toBe(1);
  expect(outbox.purgeOwnerForAccountDeletion('ada')).toBe(4);
});

// The local edit has revision 2 and 200 ml. Equal values or equal revisions are enough to rule out
// a conflict.
test.each([
  { when: 'both changed differently', remote: { revision: 3, value: { ml: 300 } }, conflict: true },
  { when: 'both changed alike', remote: { revision: 3, value: { ml: 200 } }, conflict: false },
  { when: 'nothing changed since', remote: { revision: 2, value: { ml: 300 } }, conflict: false },
])('edits conflict: $conflict, when $when', ({ remote, conflict }) => {
  const found = detectEditConflict('a', { revision: 2, value: { ml: 200 } }, remote);
  expect(found !== null).toBe(conflict);
});

test('an operation is sent for its own account only', () => {
  assertOwnership(drink('a'), 'ada');
  expect(() => assertOwnership(drink('a'), 'grace')).toThrow(OwnershipError);
});

test('deleted rows are left out', () => {
  expect(applyTombstones([{ id: 'a' }, { id: 'b' }], [{ entityId: 'a' }])).toEqual([{ id: 'b' }]);
});

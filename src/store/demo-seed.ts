import { z } from 'zod';
import { DEFAULT_TIMEZONE } from './days';
import { DEMO_GROUP_ID, DEMO_OWNER_ID } from './demo';
import { demoRows } from './demo-rows';
import { DEMO_CONTAINER_STATE, DEMO_SEEDED_KEY } from './keys';
import { withWorkoutOwnerLock } from './owner-lock';
import { readRecord, recordChange, sharedRecord } from './records';
import type { Change, Store } from './types';

const seeded = sharedRecord(DEMO_SEEDED_KEY, z.literal(true));
const containers = sharedRecord(DEMO_CONTAINER_STATE, z.object({ cupMl: z.number() }));

/** Deletes the rows of earlier seeds, and no others: the store may hold real accounts. */
const EARLIER_SEEDS: readonly Change[] = [
  { allOf: DEMO_OWNER_ID },
  { from: 'group_member', where: { groupId: DEMO_GROUP_ID } },
  { from: 'feed_event', where: { groupId: DEMO_GROUP_ID, isDemo: 1 } },
];

export async function isSeeded(store: Store): Promise<boolean> {
  return (await readRecord(store, seeded)) === true;
}

/** Writes the demo account and its group, unless this version was written already. */
export function seedDemo(store: Store, timezone = DEFAULT_TIMEZONE): Promise<void> {
  return withWorkoutOwnerLock(store, DEMO_OWNER_ID, async (store) => {
    if (await isSeeded(store)) return;
    await store.change([
      ...EARLIER_SEEDS,
      ...demoRows(new Date(), timezone),
      recordChange(seeded, true),
      recordChange(containers, { cupMl: 200 }),
    ]);
  });
}

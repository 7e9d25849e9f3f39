import { z } from 'zod';
import { DEFAULT_TIMEZONE } from './days';
import { DEMO_GROUP_ID, DEMO_OWNER_ID, DEMO_PROFILE, DEMO_SUPPLEMENTS } from './demo';
import { DEMO_SEEDED_KEY } from './keys';
import { inOwnersTurn } from './owners-turn';
import { readRecord, recordChange, sharedRecord } from './records';
import type { Change, Store } from './types';

const seeded = sharedRecord(DEMO_SEEDED_KEY, z.literal(true));

/** What earlier seeds wrote, and nothing else: the rest of the store is somebody's record. */
const EARLIER_SEEDS: readonly Change[] = [
  { allOf: DEMO_OWNER_ID },
  { from: 'group_member', where: { groupId: DEMO_GROUP_ID } },
  { from: 'feed_event', where: { groupId: DEMO_GROUP_ID, isDemo: 1 } },
];

function examplePerson(timezone: string): Change[] {
  const createdAt = new Date().toISOString();
  const ownerId = DEMO_OWNER_ID;
  return [
    {
      into: 'profile',
      rows: [
        {
          ...DEMO_PROFILE,
          ownerId,
          foodPreferences: [],
          allergies: [],
          flags: [],
          hideNumbers: 0,
          timezone,
          isDemo: 1,
          createdAt,
          updatedAt: createdAt,
          revision: 1,
        },
      ],
    },
    {
      into: 'supplement',
      rows: DEMO_SUPPLEMENTS.map((supplement) => ({
        ...supplement,
        ownerId,
        active: 1,
        createdAt,
      })),
    },
  ];
}

/** Writes the example person, once, beside whatever the store holds. */
export function seedDemo(store: Store, timezone = DEFAULT_TIMEZONE): Promise<void> {
  return inOwnersTurn(store, DEMO_OWNER_ID, async (store) => {
    if (await readRecord(store, seeded)) return;
    await store.change([...EARLIER_SEEDS, ...examplePerson(timezone), recordChange(seeded, true)]);
  });
}

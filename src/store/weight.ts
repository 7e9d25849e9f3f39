import { type DateKey, isCalendarDay } from './days';
import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import { getProfile } from './profile';
import type { ProfileRow } from './tables/profile';
import type { Change, LockedStore, Store } from './types';

const MIN_KG = 1;
const MAX_KG = 500;

export function isBodyWeight(kilograms: number): boolean {
  return kilograms >= MIN_KG && kilograms <= MAX_KG;
}

type Weight = { ownerId: string; valueKg: number; measuredAt: DateKey };

/** Saves the weight of a day, of which there is one, and copies it to the profile. */
export async function saveWeight(store: Store, weight: Weight): Promise<void> {
  const { valueKg, measuredAt } = weight;
  if (!isBodyWeight(valueKg) || !isCalendarDay(measuredAt)) {
    throw new Error('invalid weight measurement');
  }
  await withWorkoutOwnerLock(store, weight.ownerId, (store) => writeWeight(store, weight));
}

async function writeWeight(
  store: LockedStore,
  { ownerId, valueKg, measuredAt }: Weight,
): Promise<void> {
  const [stored] = await store.all('body_measurement', {
    where: { ownerId, kind: 'weight', measuredAt },
  });
  const changes: Change[] = [
    {
      into: 'body_measurement',
      rows: [
        {
          id: stored?.id ?? newId('body'),
          ownerId,
          kind: 'weight',
          value: valueKg,
          unit: 'kg',
          measuredAt,
          revision: (stored?.revision ?? 0) + 1,
        },
      ],
    },
  ];
  const profile = await getProfile(store, ownerId);
  if (profile) {
    changes.push(
      ...(await backfillProfileWeight(store, profile, measuredAt)),
      profileWeightChange(profile, { weightKg: valueKg, weightMeasuredAt: measuredAt }),
    );
  }
  await store.change(changes);
}

/**
 * Stores the weight from onboarding, which is only in the profile, before it is overwritten there.
 */
async function backfillProfileWeight(
  store: LockedStore,
  { ownerId, weightKg, weightMeasuredAt }: ProfileRow,
  newDay: DateKey,
): Promise<Change[]> {
  if (!weightKg || !isCalendarDay(weightMeasuredAt) || weightMeasuredAt === newDay) return [];
  const where = { ownerId, kind: 'weight', measuredAt: weightMeasuredAt };
  if ((await store.count('body_measurement', where)) > 0) return [];
  const row = { ...where, id: newId('body'), value: weightKg, unit: 'kg', revision: 1 };
  return [{ into: 'body_measurement', rows: [row] }];
}

/** The change that sets the profile's weight, for use in one transaction with others. */
export function profileWeightChange(
  profile: ProfileRow,
  weight: Pick<ProfileRow, 'weightKg' | 'weightMeasuredAt'>,
): Change {
  const updatedAt = new Date().toISOString();
  const revision = (profile.revision ?? 0) + 1;
  return { into: 'profile', rows: [{ ...profile, ...weight, updatedAt, revision }] };
}

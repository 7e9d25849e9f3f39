import { enqueueOperation } from './operations';
import { withWorkoutOwnerLock } from './owner-lock';
import type { ProfileRow } from './tables/profile';
import type { LockedStore, Store } from './types';

type Editable = Omit<ProfileRow, 'ownerId' | 'createdAt' | 'updatedAt' | 'revision'>;

export type ProfileInput = { ownerId: string } & {
  [Field in keyof Editable]?: Editable[Field] | null;
};

export function getProfile(store: Store, ownerId: string): Promise<ProfileRow | null> {
  return store.get('profile', ownerId);
}

/** Merges the input into the profile. Null clears personal details, and keeps other fields. */
export function saveProfile(
  store: Store,
  input: ProfileInput,
  timezone: string,
): Promise<ProfileRow> {
  return withWorkoutOwnerLock(store, input.ownerId, (store) =>
    mergeProfile(store, input, timezone),
  );
}

async function mergeProfile(
  store: LockedStore,
  input: ProfileInput,
  timezone: string,
): Promise<ProfileRow> {
  const stored = await getProfile(store, input.ownerId);
  const now = new Date().toISOString();
  const clearable = <Value>(given: Value | null | undefined, kept?: Value | null) =>
    given === undefined ? (kept ?? null) : given;

  const profile: ProfileRow = {
    ownerId: input.ownerId,
    displayName: input.displayName ?? stored?.displayName ?? '',
    avatarUri: clearable(input.avatarUri, stored?.avatarUri),
    ageYears: clearable(input.ageYears, stored?.ageYears),
    physiologicalSex: clearable(input.physiologicalSex, stored?.physiologicalSex),
    heightCm: clearable(input.heightCm, stored?.heightCm),
    heightMeasuredAt: clearable(input.heightMeasuredAt, stored?.heightMeasuredAt),
    weightKg: clearable(input.weightKg, stored?.weightKg),
    weightMeasuredAt: clearable(input.weightMeasuredAt, stored?.weightMeasuredAt),
    activityLevel: input.activityLevel ?? stored?.activityLevel ?? null,
    trainingPattern: input.trainingPattern ?? stored?.trainingPattern ?? null,
    goal: input.goal ?? stored?.goal ?? null,
    equipment: input.equipment ?? stored?.equipment ?? [],
    foodPreferences: input.foodPreferences ?? stored?.foodPreferences ?? [],
    allergies: input.allergies ?? stored?.allergies ?? [],
    flags: input.flags ?? stored?.flags ?? [],
    hideNumbers: input.hideNumbers ?? stored?.hideNumbers ?? 0,
    timezone: input.timezone ?? stored?.timezone ?? timezone,
    isDemo: input.isDemo ?? stored?.isDemo ?? 0,
    createdAt: stored?.createdAt ?? now,
    updatedAt: now,
    revision: (stored?.revision ?? 0) + 1,
  };
  const { ownerId, revision, displayName } = profile;
  const payload = { revision, displayName };
  await store.change([
    { into: 'profile', rows: [profile] },
    await enqueueOperation(store, { ownerId, kind: 'profile.update', payload, timezone }),
  ]);
  return profile;
}

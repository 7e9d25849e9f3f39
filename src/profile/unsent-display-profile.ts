import { z } from 'zod';
import { type ApiErrorKind, isApiError } from '@/api/api-error';
import { getPublicDisplayProfileVisibility } from '@/api/profile';
import { oneAtATime } from '@/platform/in-turn';
import { shareGrantId, unsentDisplayProfileKey } from '@/store/keys';
import { getProfile } from '@/store/profile';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { publishLocalDisplayProfile, updateLocalDisplayProfile } from './display-profile';

/** A change that is still to be sent. Name and photo are then read from the profile. */
const unsentChange = z.object({
  /** Also sends whether the groups may see name and photo; otherwise only updates them. */
  publish: z.boolean(),
  clearAvatar: z.boolean(),
});
const unsentChangeOf = ownerRecord(unsentDisplayProfileKey, unsentChange);
type UnsentChange = z.output<typeof unsentChange>;

/** "waiting": the server was not reached, and `useUnsentDisplayProfile` tries again. */
type Sending = 'sent' | 'waiting' | 'refused';

/** One request at a time: an older name must not arrive after a newer one. */
const inTurn = oneAtATime();

/** Shows or hides the owner's name and photo in their groups, as stored in `share_grant`. */
export function sendDisplayChoice(store: Store, ownerId: string): Promise<Sending> {
  return change(store, ownerId, { publish: true, clearAvatar: false });
}

/** Updates name and photo after an edit, if the groups see them. */
export function updateDisplayProfile(
  store: Store,
  ownerId: string,
  { clearAvatar = false }: { clearAvatar?: boolean } = {},
): Promise<Sending> {
  return change(store, ownerId, { publish: false, clearAvatar });
}

/** Sends what could not be sent before; "sent" also when there was nothing. */
export function sendUnsentDisplayProfile(store: Store, ownerId: string): Promise<Sending> {
  return inTurn(() => sendUnsent(store, ownerId));
}

function change(store: Store, ownerId: string, wanted: UnsentChange): Promise<Sending> {
  return inTurn(async () => {
    await changeRecord(store, unsentChangeOf(ownerId), (before) => ({
      publish: wanted.publish || before?.publish === true,
      clearAvatar: wanted.clearAvatar || before?.clearAvatar === true,
    }));
    return sendUnsent(store, ownerId);
  });
}

async function sendUnsent(store: Store, ownerId: string): Promise<Sending> {
  const unsent = await readRecord(store, unsentChangeOf(ownerId));
  if (!unsent) return 'sent';
  const failure = await send(store, ownerId, unsent).catch((error: unknown) => error);
  if (isApiError(failure) && !REFUSALS.includes(failure.kind)) return 'waiting';
  await changeRecord(store, unsentChangeOf(ownerId), () => null);
  return failure === undefined ? 'sent' : 'refused';
}

/** Errors that a retry would not change. */
const REFUSALS: readonly ApiErrorKind[] = [
  'client',
  'forbidden',
  'notFound',
  'conflict',
  'invalidRequest',
];

async function send(store: Store, ownerId: string, { publish, clearAvatar }: UnsentChange) {
  const profile = await getProfile(store, ownerId);
  if (!profile) return;
  if (publish) {
    // Read again, since the choice may have changed since the first attempt.
    const grant = await store.get('share_grant', shareGrantId(ownerId, 'nameAndPhoto'));
    if (grant) await publishLocalDisplayProfile(profile, grant.allowed === 1, { clearAvatar });
  } else if (await getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId })) {
    await updateLocalDisplayProfile(profile, { clearAvatar });
  }
}

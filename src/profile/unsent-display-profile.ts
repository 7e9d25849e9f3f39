import { z } from 'zod';
import { type ApiErrorKind, isApiError } from '@/api/api-error';
import { getPublicDisplayProfileVisibility } from '@/api/profile';
import { oneAtATime } from '@/platform/in-turn';
import { shareGrantId, unsentDisplayProfileKey } from '@/store/keys';
import { getProfile } from '@/store/profile';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { publishLocalDisplayProfile, updateLocalDisplayProfile } from './display-profile';

/** What the server does not know yet. Name and photo are taken from the profile when they are sent. */
const unsentChange = z.object({
  /** The person has chosen whether they are shown; otherwise only what the groups see is renewed. */
  publish: z.boolean(),
  clearAvatar: z.boolean(),
});
const unsentChangeOf = ownerRecord(unsentDisplayProfileKey, unsentChange);
type UnsentChange = z.output<typeof unsentChange>;

/** An older name never arrives after a newer one. */
const inTurn = oneAtATime();

/** Shows the owner's name and photo to their groups, or hides them. False: it is sent later by itself. */
export function sendDisplayChoice(store: Store, ownerId: string): Promise<boolean> {
  return change(store, ownerId, { publish: true, clearAvatar: false });
}

/** Renews what the groups see after an edit, if they see it. False as above. */
export function updateDisplayProfile(
  store: Store,
  ownerId: string,
  { clearAvatar = false }: { clearAvatar?: boolean } = {},
): Promise<boolean> {
  return change(store, ownerId, { publish: false, clearAvatar });
}

/** Tries again what could not be sent; true when nothing is left to send. */
export function sendUnsentDisplayProfile(store: Store, ownerId: string): Promise<boolean> {
  return inTurn(() => sendUnsent(store, ownerId));
}

function change(store: Store, ownerId: string, wanted: UnsentChange): Promise<boolean> {
  return inTurn(async () => {
    await changeRecord(store, unsentChangeOf(ownerId), (before) => ({
      publish: wanted.publish || before?.publish === true,
      clearAvatar: wanted.clearAvatar || before?.clearAvatar === true,
    }));
    return sendUnsent(store, ownerId);
  });
}

async function sendUnsent(store: Store, ownerId: string): Promise<boolean> {
  const unsent = await readRecord(store, unsentChangeOf(ownerId));
  if (!unsent) return true;
  const failure = await send(store, ownerId, unsent).catch((error: unknown) => error);
  const comesLater = isApiError(failure) && !REFUSALS.includes(failure.kind);
  if (!comesLater) await changeRecord(store, unsentChangeOf(ownerId), () => null);
  return failure === undefined;
}

/** What another try would not change. */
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
    // The person may have changed their mind while it waited.
    const grant = await store.get('share_grant', shareGrantId(ownerId, 'nameAndPhoto'));
    if (grant) await publishLocalDisplayProfile(profile, grant.allowed === 1, { clearAvatar });
  } else if (await getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId })) {
    await updateLocalDisplayProfile(profile, { clearAvatar });
  }
}

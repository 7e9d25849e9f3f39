import { isApiError } from '@/api/api-error';
import type { MemberRecord } from '@/api/group-schemas';
import { getGroupMembers } from '@/api/groups';
import { getPublicDisplayProfileVisibility } from '@/api/profile';

/** Null for a group that shows itself to this person no more: nothing of it may stay in sight. */
export async function readMembers(groupId: string): Promise<MemberRecord[] | null> {
  try {
    return await getGroupMembers(groupId);
  } catch (error) {
    const isRefused = isApiError(error) && ['forbidden', 'notFound'].includes(error.kind);
    if (isRefused) return null;
    throw error;
  }
}

/** False also while nobody can tell. */
export async function readIsNameHidden(ownerId: string): Promise<boolean> {
  const reading = getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId });
  return (await reading.catch(() => true)) === false;
}

import { isApiError } from '@/api/api-error';
import type { MemberRecord } from '@/api/group-schemas';
import { listGroupMembers } from '../group-calls';

/** Null when the owner has no access any more; screens then stop showing the group. */
export async function readMembers(groupId: string): Promise<MemberRecord[] | null> {
  try {
    return await listGroupMembers(groupId);
  } catch (error) {
    const isRefused = isApiError(error) && ['forbidden', 'notFound'].includes(error.kind);
    if (isRefused) return null;
    throw error;
  }
}

import { getMemberDisplayProfile, getMyGroups } from '@/api/groups';
import { getPublicDisplayProfileVisibility } from '@/api/profile';

/** How friends know somebody who had another phone before this one. */
export type KnownProfile = { isShown: boolean; displayName: string; photo: string | null };

export async function readKnownProfile(ownerId: string): Promise<KnownProfile> {
  const isShown = await getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId });
  const [group] = await getMyGroups();
  if (!group) return { isShown, displayName: '', photo: null };
  const { displayName, avatarDataUri } = await getMemberDisplayProfile(group.id, ownerId);
  // The server can name none of this phone's files.
  const photo = avatarDataUri?.startsWith('data:image/') ? avatarDataUri : null;
  return { isShown, displayName: displayName ?? '', photo };
}

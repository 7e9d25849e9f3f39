import { getGroupMembers } from '@/api/groups';
import { getOwnGroupSharing, updateGroupSharing } from '@/api/sharing';
import { NOTHING_SHARED, type ShareKey, type SharingChoice } from '@/api/sharing-schemas';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { groupSharingSummary } from './sharing-summary';

/** The choice that was saved here, unless the member list has a later one. */
function latestOf(saved: SharingChoice | undefined, listed: SharingChoice | undefined) {
  if (!saved) return listed;
  const isNewer = listed?.updatedAt && saved.updatedAt && listed.updatedAt > saved.updatedAt;
  return isNewer ? listed : saved;
}

export type OwnMember = { userId: string; sharing?: SharingChoice };

/**
 * The sharing switches of one group. A change is carried out even if the screen is left meanwhile,
 * so that something hidden does not stay visible.
 */
export function useSharingChoice(groupId: string, member: OwnMember, onSaved?: () => void) {
  const { session, store, timeZone, today, ...app } = useApp();
  const { ownerId } = session;
  const sharing = latestOf(app.savedSharing[groupId], member.sharing);
  const visibility = sharing?.visibility ?? NOTHING_SHARED;

  /** What the group sees after the response to a change was lost; null if that is unknown, too. */
  async function reread(): Promise<SharingChoice | null> {
    const members = await getGroupMembers(groupId).catch(() => []);
    return members.find(({ userId }) => userId === ownerId)?.sharing ?? null;
  }

  const saving = useAction(async (key: ShareKey, isShown: boolean) => {
    // The other switches may have been changed on another phone since they were read here.
    const current = await getOwnGroupSharing(groupId);
    const chosen = { ...current.sharing.visibility, [key]: isShown };
    const summary = await groupSharingSummary(store, ownerId, today, timeZone, chosen);
    const choice = { visibility: chosen, summary };
    const own = { expectedOwnerId: ownerId };
    const saved = await updateGroupSharing(groupId, choice, own).catch(reread);
    if (!saved) return 'unknown';
    app.setSavedSharing((known) => ({ ...known, [groupId]: saved }));
    if (saved.visibility[key] !== isShown) return 'refused';
    onSaved?.();
    void app.syncGroupSharing();
    return 'saved';
  });

  return {
    /** Changes only once the server has accepted it: until then the group sees the old state. */
    visibility,
    change: saving.run,
    canChange: member.userId === ownerId && !session.isDemo && !saving.running,
    isSaving: saving.running !== null,
    isSaved: saving.result === 'saved',
    hasFailed: saving.failure !== null || saving.result === 'refused',
    isUnknown: saving.result === 'unknown',
  };
}

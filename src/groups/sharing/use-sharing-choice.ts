import { useEffect, useEffectEvent } from 'react';
import { onReconnect } from '@/api/connection';
import type { MemberRecord } from '@/api/group-schemas';
import { getGroupMembers } from '@/api/groups';
import { updateGroupSharing } from '@/api/sharing';
import { type MemberSharing, NOTHING_SHARED } from '@/api/sharing-schemas';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { SharingSwitch } from '@/store/group-numbers';
import { groupSharingSummary } from './sharing-summary';

/** The choice that was saved here, unless the member list has a later one. */
function latestOf(saved: MemberSharing | undefined, listed: MemberSharing | undefined) {
  if (!saved) return listed;
  const isNewer = listed?.updatedAt && saved.updatedAt && listed.updatedAt > saved.updatedAt;
  return isNewer ? listed : saved;
}

type OwnMember = Pick<MemberRecord, 'userId' | 'sharing'>;

/**
 * The sharing switches of one group. A change is carried out even if the screen is left meanwhile,
 * so that something hidden does not stay visible.
 */
export function useSharingChoice(groupId: string, member: OwnMember, onSaved?: () => void) {
  const { session, store, timeZone, today, ...app } = useApp();
  const { ownerId } = session;
  const sharing = latestOf(app.savedSharing[groupId], member.sharing);
  const visibility = { ...NOTHING_SHARED, ...sharing?.visibility };
  const keep = (sharing: MemberSharing) =>
    app.setSavedSharing((known) => ({ ...known, [groupId]: sharing }));

  /** Reads the state of the server after a response was lost. */
  async function reread(): Promise<MemberSharing> {
    const members = await getGroupMembers(groupId);
    const me = members.find(({ userId }) => userId === ownerId);
    return me?.sharing ?? { visibility: NOTHING_SHARED, summary: {}, updatedAt: null };
  }

  const saving = useAction(async (key: SharingSwitch, isShown: boolean) => {
    const chosen = { ...visibility, [key]: isShown };
    const summary = await groupSharingSummary(store, ownerId, today, timeZone, chosen);
    const choice = { visibility: chosen, summary };
    const sharing = await updateGroupSharing(groupId, choice, { expectedOwnerId: ownerId })
      .catch(reread)
      .catch(() => null);
    if (!sharing) return 'unknown';
    keep(sharing);
    if (sharing.visibility[key] !== isShown) return 'refused';
    onSaved?.();
    void app.syncGroupSharing();
    return 'saved';
  });

  const isUnknown = saving.result === 'unknown';
  const rereadAfterReconnect = useEffectEvent(async () => {
    keep(await reread());
    saving.forget();
  });
  useEffect(() => {
    if (isUnknown) return onReconnect(() => void rereadAfterReconnect().catch(() => undefined));
  }, [isUnknown]);

  return {
    /** Changes only once the server has accepted it: until then the group sees the old state. */
    visibility,
    change: saving.run,
    canChange: member.userId === ownerId && !session.isDemo && !saving.running,
    isSaving: saving.running !== null,
    isSaved: saving.result === 'saved',
    hasFailed: saving.failure !== null || saving.result === 'refused',
    isUnknown,
  };
}

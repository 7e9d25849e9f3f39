import { useState } from 'react';
import type { MemberRecord } from '@/api/group-schemas';
import { updateGroupSharing } from '@/api/sharing';
import { type MemberSharing, NOTHING_SHARED, type SharingVisibility } from '@/api/sharing-schemas';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { SharingSwitch } from '@/store/group-numbers';
import { groupSharingSummary } from './sharing-summary';

/** The choice that holds: the one just saved, until the server tells of a later one. */
function latestOf(saved: MemberSharing | null, known: MemberSharing | undefined) {
  if (!saved) return known;
  const isNewer = known?.updatedAt && saved.updatedAt && known.updatedAt > saved.updatedAt;
  return isNewer ? known : saved;
}

type OwnMember = Pick<MemberRecord, 'userId' | 'sharing'>;

/**
 * What one group sees of the owner, and how they change it. A change that has begun is carried out
 * also when they leave the screen: who hides something wants it hidden.
 */
export function useSharingChoice(groupId: string, member: OwnMember, onSaved?: () => void) {
  const { session, store, syncGroupSharing, timeZone, today } = useApp();
  const { ownerId } = session;
  const [saved, setSaved] = useState<MemberSharing | null>(null);
  const held = { ...NOTHING_SHARED, ...latestOf(saved, member.sharing)?.visibility };

  const saving = useAction(async (key: SharingSwitch, isShown: boolean) => {
    const visibility: SharingVisibility = { ...held, [key]: isShown };
    const summary = await groupSharingSummary(store, ownerId, today, timeZone, visibility);
    const choice = { visibility, summary };
    setSaved(await updateGroupSharing(groupId, choice, { expectedOwnerId: ownerId }));
    onSaved?.();
    void syncGroupSharing();
    return true;
  });

  const [pressed, isShown] = saving.running ?? [];
  return {
    /** With the switch that is being saved as it was pressed. */
    visibility: pressed ? { ...held, [pressed]: isShown } : held,
    change: saving.run,
    canChange: member.userId === ownerId && !saving.running,
    isSaving: saving.running !== null,
    isSaved: saving.result === true,
    hasFailed: saving.failure !== null,
  };
}

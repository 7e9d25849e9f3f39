import { useEffect, useState } from 'react';
import { onReconnect } from '@/api/connection';
import type { MemberRecord } from '@/api/group-schemas';
import { type MemberSharing, NOTHING_SHARED } from '@/api/sharing-schemas';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useFocusCount } from '@/screen/use-focus-count';
import { useLatest } from '@/screen/use-latest';
import type { SharingSwitch } from '@/store/group-numbers';
import { chooseSharing, readSharing } from './choose-sharing';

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
  const day = { store, ownerId, groupId, timeZone, date: today };

  const focusCount = useFocusCount();
  /** The visit in which an answer got lost, until the server has told what it has. */
  const [unknownSince, setUnknownSince] = useState<number | null>(null);
  const saving = useAction(async (key: SharingSwitch, isShown: boolean) => {
    const choice = await chooseSharing(day, { [key]: isShown });
    setUnknownSince(choice.kind === 'unknown' ? focusCount : null);
    if (choice.kind !== 'unknown') setSaved(choice.sharing);
    if (choice.kind === 'saved') {
      onSaved?.();
      void syncGroupSharing();
    }
    return choice.kind;
  });

  const readAgain = useLatest(() =>
    readSharing(day).then(
      (sharing) => {
        setSaved(sharing);
        setUnknownSince(null);
      },
      () => undefined,
    ),
  );
  useEffect(() => {
    if (unknownSince === null) return;
    // The connection may have come back while nobody looked.
    if (unknownSince !== focusCount) void readAgain()();
    return onReconnect(() => void readAgain()());
  }, [unknownSince, focusCount, readAgain]);

  return {
    /** A change shows once it holds: until then the group sees what it saw before. */
    visibility: held,
    change: saving.run,
    canChange: member.userId === ownerId && !session.isDemo && !saving.running,
    isSaving: saving.running !== null,
    isSaved: saving.result === 'saved',
    hasFailed: saving.failure !== null || saving.result === 'refused',
    isUnknown: unknownSince !== null && !saving.running,
  };
}

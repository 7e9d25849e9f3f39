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

/** The choice that was saved here, unless the member list has a later one. */
function latestOf(saved: MemberSharing | null, listed: MemberSharing | undefined) {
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
  const { session, store, syncGroupSharing, timeZone, today } = useApp();
  const { ownerId } = session;
  const [saved, setSaved] = useState<MemberSharing | null>(null);
  const visibility = { ...NOTHING_SHARED, ...latestOf(saved, member.sharing)?.visibility };
  const day = { store, ownerId, groupId, timeZone, date: today };

  const focusCount = useFocusCount();
  /** The focus count when a response was lost; null once the server's state is known again. */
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

  const reread = useLatest(() =>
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
    // The connection may have come back while the screen was not focused.
    if (unknownSince !== focusCount) void reread()();
    return onReconnect(() => void reread()());
  }, [unknownSince, focusCount, reread]);

  return {
    /** Changes only once the server has accepted it: until then the group sees the old state. */
    visibility,
    change: saving.run,
    canChange: member.userId === ownerId && !session.isDemo && !saving.running,
    isSaving: saving.running !== null,
    isSaved: saving.result === 'saved',
    hasFailed: saving.failure !== null || saving.result === 'refused',
    isUnknown: unknownSince !== null && !saving.running,
  };
}

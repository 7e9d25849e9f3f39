import { useState } from 'react';
import { useSession } from '@/auth/use-session';
import { useGoBack } from '@/screen/headers';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useIsMounted } from '@/screen/use-is-mounted';
import type { ProfileRow } from '@/store/tables/profile';
import { detailsFormOf } from '../personal-details';
import { chooseProfilePhoto } from './profile-photos';
import { type EditOutcome, type InvalidField, type ProfileDraft, saveEdit } from './save-edit';

/** Leaves out the account's picture: it is only displayed, and must not be stored or sent. */
function draftOf(profile: ProfileRow, accountPicture: string | null): ProfileDraft {
  return {
    ...detailsFormOf(profile),
    displayName: profile.displayName,
    avatarUri: profile.avatarUri === accountPicture ? null : profile.avatarUri,
    flags: profile.flags,
    activityLevel: profile.activityLevel,
    clearAvatar: false,
  };
}

export type EditError = InvalidField | 'photo' | 'save' | 'not-shown';

function errorOf(outcome: EditOutcome | null): EditError | null {
  if (outcome?.kind === 'invalid') return outcome.field;
  return outcome?.kind === 'not-shown' ? 'not-shown' : null;
}

/** State and actions of the profile form. */
export function useProfileEditor(profile: ProfileRow) {
  const app = useApp();
  const goBack = useGoBack();
  const accountPicture = useSession().user?.avatarUrl ?? null;
  const [draft, setDraft] = useState(() => draftOf(profile, accountPicture));
  const isMounted = useIsMounted();

  const saving = useAction(async () => {
    const outcome = await saveEdit(app, profile, draft);
    // The screen may have been left while saving.
    if (outcome.kind === 'saved' && isMounted()) goBack();
    return outcome;
  });
  const choosing = useAction(async () => {
    const avatarUri = await chooseProfilePhoto(app.session.ownerId);
    if (avatarUri) setDraft((current) => ({ ...current, avatarUri, clearAvatar: false }));
  });
  return {
    draft,
    photo: draft.avatarUri ?? accountPicture,
    isSaving: saving.running !== null,
    isChoosing: choosing.running !== null,
    error: (choosing.failure && 'photo') || (saving.failure && 'save') || errorOf(saving.result),
    change(patch: Partial<ProfileDraft>) {
      saving.forget();
      choosing.forget();
      setDraft((current) => ({ ...current, ...patch }));
    },
    choosePhoto() {
      saving.forget();
      void choosing.run();
    },
    save() {
      choosing.forget();
      void saving.run();
    },
  };
}

export type ProfileEditor = ReturnType<typeof useProfileEditor>;

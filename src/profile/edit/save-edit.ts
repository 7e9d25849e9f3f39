import { getPublicDisplayProfileVisibility } from '@/api/profile';
import type { AppContextValue } from '@/screen/use-app';
import { saveProfile } from '@/store/profile';
import type { ProfileRow } from '@/store/tables/profile';
import { saveWeight } from '@/store/weight';
import { publishLocalDisplayProfile, updateLocalDisplayProfile } from '../display-profile';
import { buildProfileEdit, type ProfileEdit, type ProfileEditForm } from '../personal-details';
import { noteRemovedPhoto, sendWithRemovedPhoto } from '../removed-photo';

export type ProfileDraft = ProfileEditForm & {
  flags: readonly string[];
  activityLevel: string | null;
  /** Also deletes the photo that the groups see. */
  clearAvatar: boolean;
};

export type InvalidField = (ProfileEdit & { ok: false })['field'];

export type EditOutcome =
  | { kind: 'saved' }
  | { kind: 'invalid'; field: InvalidField }
  /** Saved on this phone, but not on the server, where the groups see it. */
  | { kind: 'not-shown' };

type App = Pick<AppContextValue, 'store' | 'session' | 'timeZone' | 'today' | 'reloadProfile'>;

/** Saves the form, also on the server if the groups see name and photo, or a photo was removed. */
export async function saveEdit(
  app: App,
  profile: ProfileRow,
  draft: ProfileDraft,
): Promise<EditOutcome> {
  const edit = buildProfileEdit(draft, profile, app.today);
  if (!edit.ok) return { kind: 'invalid', field: edit.field };

  const { store, timeZone, today } = app;
  const { ownerId } = app.session;
  const { flags, activityLevel } = draft;
  const { weightKg } = edit.patch;
  // Before `saveProfile`: `saveWeight` also keeps the old weight, which may only be in the profile.
  if (weightKg !== null && weightKg !== profile.weightKg) {
    await saveWeight(store, { ownerId, valueKg: weightKg, measuredAt: today });
  }
  if (draft.clearAvatar) await noteRemovedPhoto(store, ownerId);
  const changes = { ...edit.patch, flags: [...flags], activityLevel };
  const saved = await saveProfile(store, { ownerId, ...changes }, timeZone);
  await app.reloadProfile();

  try {
    await sendWithRemovedPhoto(store, ownerId, async ({ clearAvatar }) => {
      const isVisible = await getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId });
      if (isVisible) await updateLocalDisplayProfile(saved, { clearAvatar });
      // Otherwise the server would show the old photo again once the profile is shared.
      else if (clearAvatar) await publishLocalDisplayProfile(saved, false, { clearAvatar });
    });
    return { kind: 'saved' };
  } catch {
    return { kind: 'not-shown' };
  }
}

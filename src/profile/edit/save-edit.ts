import type { AppContextValue } from '@/screen/use-app';
import { saveProfile } from '@/store/profile';
import type { ProfileRow } from '@/store/tables/profile';
import { saveWeight } from '@/store/weight';
import { buildProfileEdit, type ProfileEdit, type ProfileEditForm } from '../personal-details';
import { sendUnsentDisplayProfile, updateDisplayProfile } from '../unsent-display-profile';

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
  /** Saved on this phone, but not yet sent to the server, where the groups see it. */
  | { kind: 'not-shown' };

type App = Pick<AppContextValue, 'store' | 'session' | 'timeZone' | 'today' | 'reloadProfile'>;

/** Saves the form. The display profile is sent only if it differs from `opened`. */
export async function saveEdit(
  app: App,
  profile: ProfileRow,
  draft: ProfileDraft,
  opened: ProfileDraft,
): Promise<EditOutcome> {
  const edit = buildProfileEdit(draft, profile, app.today);
  if (!edit.ok) return { kind: 'invalid', field: edit.field };

  const { store, timeZone, today } = app;
  const { ownerId } = app.session;
  const { flags, activityLevel, clearAvatar } = draft;
  const { weightKg } = edit.patch;
  // Before `saveProfile`: `saveWeight` also keeps the old weight, which may only be in the profile.
  if (weightKg !== null && weightKg !== profile.weightKg) {
    await saveWeight(store, { ownerId, valueKg: weightKg, measuredAt: today });
  }
  await saveProfile(store, { ownerId, ...edit.patch, flags: [...flags], activityLevel }, timeZone);
  await app.reloadProfile();

  const isNewToGroups =
    clearAvatar ||
    edit.patch.displayName !== opened.displayName ||
    edit.patch.avatarUri !== opened.avatarUri;
  const sending = isNewToGroups
    ? await updateDisplayProfile(store, ownerId, { clearAvatar })
    : await sendUnsentDisplayProfile(store, ownerId);
  return { kind: sending === 'sent' ? 'saved' : 'not-shown' };
}

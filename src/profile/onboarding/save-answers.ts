import type { AppContextValue } from '@/screen/use-app';
import { shareGrantId } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { saveProfile } from '@/store/profile';
import type { ShareGrantRow } from '@/store/tables/groups';
import { publishLocalDisplayProfile } from '../display-profile';
import { type PersonalDetails, parsePersonalDetails } from '../personal-details';
import type { OnboardingAnswers } from './answers';

type App = Pick<
  AppContextValue,
  'store' | 'session' | 'timeZone' | 'today' | 'updateSettings' | 'reloadProfile'
>;

/** "sharing": everything is saved, but the server does not have the choice about name and photo. */
export type OnboardingSaveError = 'profile' | 'appearance' | 'sharing';

type OnboardingSave = { saved: boolean; error: OnboardingSaveError | null };

/**
 * Saves all answers of onboarding. The settings are written before the profile: if that fails,
 * there is no profile yet, and onboarding can go on. `isShown` says whether groups see the name at
 * present; null if unknown.
 */
export async function saveAnswers(
  app: App,
  answers: OnboardingAnswers,
  isShown: boolean | null,
): Promise<OnboardingSave> {
  const details = parsePersonalDetails(answers.details);
  if (!details.ok) return { saved: false, error: 'profile' };
  const { ownerId } = app.session;
  try {
    await app.updateSettings({
      studioAppearanceByOwner: { [ownerId]: answers.appearance },
    });
  } catch {
    return { saved: false, error: 'appearance' };
  }
  try {
    const profile = await writeProfile(app, answers, details);
    await writeGrants(app, answers);
    const mustSend = answers.shareName || isShown !== false;
    const isSent =
      !mustSend ||
      (await publishLocalDisplayProfile(profile, answers.shareName).then(
        () => true,
        () => false,
      ));
    await app.reloadProfile();
    return { saved: true, error: isSent ? null : 'sharing' };
  } catch {
    return { saved: false, error: 'profile' };
  }
}

function writeProfile(
  { store, session, timeZone, today }: App,
  { details, appearance, shareName, shareWorkouts, ...columns }: OnboardingAnswers,
  { ageYears, physiologicalSex, heightCm, weightKg }: PersonalDetails & { ok: true },
) {
  return saveProfile(
    store,
    {
      ...columns,
      ownerId: session.ownerId,
      displayName: columns.displayName.trim(),
      ageYears,
      physiologicalSex,
      heightCm,
      heightMeasuredAt: heightCm === null ? null : today,
      weightKg,
      weightMeasuredAt: weightKg === null ? null : today,
      timezone: timeZone,
      isDemo: 0,
    },
    timeZone,
  );
}

function writeGrants({ store, session }: App, { shareName, shareWorkouts }: OnboardingAnswers) {
  const { ownerId, groupId } = session;
  const updatedAt = new Date().toISOString();
  const grant = (scope: string, isAllowed: boolean): ShareGrantRow => ({
    id: shareGrantId(ownerId, scope),
    ownerId,
    groupId,
    scope,
    allowed: isAllowed ? 1 : 0,
    updatedAt,
  });
  return withWorkoutOwnerLock(store, ownerId, (store) =>
    store.upsertMany('share_grant', [
      grant('nameAndPhoto', shareName),
      grant('workouts', shareWorkouts),
    ]),
  );
}

import type { AppContextValue } from '@/screen/use-app';
import { timeZoneOfPhone } from '@/store/days';
import { shareGrantId } from '@/store/keys';
import { inOwnersTurn } from '@/store/owners-turn';
import { saveProfile } from '@/store/profile';
import type { ShareGrantRow } from '@/store/tables/groups';
import { keepProfilePhoto } from '../edit/profile-photos';
import { type PersonalDetails, parsePersonalDetails } from '../personal-details';
import { sendDisplayChoice } from '../unsent-display-profile';
import type { OnboardingAnswers } from './answers';
import type { KnownProfile } from './known-profile';

type App = Pick<
  AppContextValue,
  'store' | 'session' | 'timeZone' | 'today' | 'updateSettings' | 'reloadProfile'
>;

export type OnboardingSaveError = 'profile' | 'appearance' | 'sharing';

/** Saved with the error "sharing": all is kept on the phone, but the groups do not see it yet. */
type OnboardingSave =
  | { saved: true; error: 'sharing' | null }
  | { saved: false; error: Exclude<OnboardingSaveError, 'sharing'> };

/**
 * The appearance comes first: when it fails, nothing was written and the person is still new.
 * Whom friends know already keeps their photo, and hiding the name has to be told as well; so it is
 * when nobody could say how friends know them.
 */
export async function saveAnswers(
  app: App,
  answers: OnboardingAnswers,
  known: KnownProfile | null,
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
    const photo = known?.photo && (await keepProfilePhoto(ownerId, known.photo).catch(() => null));
    await writeProfile(app, { ...answers, avatarUri: photo }, details);
    await writeGrant(app, answers);
    const isNews = answers.shareName || known?.isShown !== false;
    const isSent = !isNews || (await sendDisplayChoice(app.store, ownerId));
    await app.reloadProfile();
    return { saved: true, error: isSent ? null : 'sharing' };
  } catch {
    return { saved: false, error: 'profile' };
  }
}

function writeProfile(
  { store, session, timeZone, today }: App,
  { details, appearance, shareName, ...columns }: OnboardingAnswers,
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
      timezone: timeZoneOfPhone(),
      isDemo: 0,
    },
    timeZone,
  );
}

function writeGrant({ store, session }: App, { shareName }: OnboardingAnswers) {
  const { ownerId, groupId } = session;
  const updatedAt = new Date().toISOString();
  const scope = 'nameAndPhoto';
  const grant: ShareGrantRow = {
    id: shareGrantId(ownerId, scope),
    ownerId,
    groupId,
    scope,
    allowed: shareName ? 1 : 0,
    updatedAt,
  };
  return inOwnersTurn(store, ownerId, (store) => store.upsert('share_grant', grant));
}

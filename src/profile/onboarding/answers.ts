import type { ProfileInput } from '@/store/profile';
import type { AppSettings, StudioAppearanceChoice } from '@/store/settings';
import type { ProfileRow } from '@/store/tables/profile';
import { knownDetails, type PersonalDetailsForm } from '../personal-details';
import { withSmokingStatus } from '../smoking-status';

/** Kept elsewhere than in the profile, or in another form: `save-answers.ts` writes each of them. */
type OtherAnswers = {
  details: PersonalDetailsForm;
  appearance: StudioAppearanceChoice;
  shareName: boolean;
  shareWorkouts: boolean;
};

/** Any column of the profile can be answered, and is saved as it is. */
export type OnboardingAnswers = Omit<ProfileInput, 'ownerId'> &
  Pick<ProfileRow, 'displayName' | 'equipment' | 'flags'> &
  OtherAnswers;

/** Everything is prepared so that a person who only gives a name has answered well. */
export function initialAnswers(
  profile: ProfileRow | null,
  settings: AppSettings,
  ownerId: string,
): Omit<OnboardingAnswers, 'shareName'> {
  return {
    displayName: profile?.displayName ?? '',
    flags: withSmokingStatus(profile?.flags ?? null, 'unspecified'),
    goal: 'habits',
    equipment: ['stableChair'],
    details: knownDetails(profile),
    appearance: settings.studioAppearanceByOwner?.[ownerId] ?? 'auto',
    shareWorkouts: false,
  };
}

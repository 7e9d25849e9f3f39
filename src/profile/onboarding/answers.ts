import type { ProfileInput } from '@/store/profile';
import type { AppSettings, StudioAppearanceChoice } from '@/store/settings';
import type { ProfileRow } from '@/store/tables/profile';
import { detailsFormOf, type PersonalDetailsForm } from '../personal-details';
import { withSmokingStatus } from '../smoking-status';

/** Answers that are not columns of the profile, or need conversion: see `save-answers.ts`. */
type OtherAnswers = {
  details: PersonalDetailsForm;
  appearance: StudioAppearanceChoice;
  shareName: boolean;
  shareWorkouts: boolean;
};

/** Everything that onboarding asks. Columns of the profile are saved as they are. */
export type OnboardingAnswers = Omit<ProfileInput, 'ownerId'> &
  Pick<ProfileRow, 'displayName' | 'equipment' | 'flags'> &
  OtherAnswers;

/** Defaults for everything but the name, so that all other steps can be skipped. */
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
    details: detailsFormOf(profile),
    appearance: settings.studioAppearanceByOwner?.[ownerId] ?? 'auto',
    shareWorkouts: false,
  };
}

import type { EquipmentKind } from '@/catalogue';
import type { AppSettings, StudioAppearanceChoice } from '@/store/settings';
import type { ProfileRow } from '@/store/tables/profile';
import { knownDetails, type PersonalDetailsForm } from '../personal-details';
import type { SmokingStatus } from '../smoking-status';

export const GOALS = ['habits', 'maintain', 'strength'] as const;
export const EQUIPMENT = ['stableChair', 'resistanceBand', 'mat', 'none'] as const;

export type OnboardingAnswers = {
  name: string;
  appearance: StudioAppearanceChoice;
  details: PersonalDetailsForm;
  smoking: SmokingStatus;
  goal: (typeof GOALS)[number];
  equipment: EquipmentKind[];
  shareName: boolean;
  shareWorkouts: boolean;
};

/** Everything is prepared so that a person who only gives a name has answered well. */
export function initialAnswers(
  profile: ProfileRow | null,
  settings: AppSettings,
  ownerId: string,
): OnboardingAnswers {
  return {
    name: profile?.displayName ?? '',
    appearance: settings.studioAppearanceByOwner?.[ownerId] ?? 'auto',
    details: knownDetails(profile),
    smoking: 'unspecified',
    goal: 'habits',
    equipment: ['stableChair'],
    shareName: false,
    shareWorkouts: false,
  };
}

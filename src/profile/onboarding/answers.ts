import type { ProfileRow } from '@/store/rows';
import type { AppSettings, StudioAppearanceChoice } from '@/store/settings';
import type { EquipmentKind } from '@/workouts/catalogue';
import type { PersonalDetailsForm } from '../personal-details';
import type { SmokingStatus } from '../smoking-status';

export const GOALS = ['habits', 'maintain', 'strength'] as const;
export const APPEARANCES = ['auto', 'female', 'male'] as const;
export const SEXES = ['female', 'male', 'preferNotToSay'] as const;
export const SMOKING = ['yes', 'no', 'unspecified'] as const;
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
  const text = (value: number | null | undefined) => value?.toString() ?? '';
  return {
    name: profile?.displayName ?? '',
    appearance: settings.studioAppearanceByOwner?.[ownerId] ?? 'auto',
    details: {
      ageYears: text(profile?.ageYears),
      heightCm: text(profile?.heightCm),
      weightKg: text(profile?.weightKg),
      physiologicalSex: SEXES.find((sex) => sex === profile?.physiologicalSex) ?? null,
    },
    smoking: 'unspecified',
    goal: 'habits',
    equipment: ['stableChair'],
    shareName: false,
    shareWorkouts: false,
  };
}

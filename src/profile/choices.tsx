import { he } from '@/i18n/he';
import type { StudioAppearanceChoice } from '@/store/settings';
import { ChoiceGroup } from './choice-group';
import { SEXES } from './personal-details';
import type { SmokingStatus } from './smoking-status';

const { profile } = he;

/** Choices that onboarding and the profile editor share. */
export const SEX_CHOICE = { label: profile.physiologicalSex, options: SEXES, labels: profile };

export const SMOKING_CHOICE = {
  label: profile.smokingStatus,
  options: ['yes', 'no', 'unspecified'] satisfies SmokingStatus[],
  labels: {
    yes: profile.smokingYes,
    no: profile.smokingNo,
    unspecified: profile.preferNotToSay,
  },
};

type AppearanceChoiceProps = {
  value: StudioAppearanceChoice;
  onChange: (value: StudioAppearanceChoice) => void;
  disabled?: boolean;
};

/** Chooses whether workouts show a female or a male instructor. */
export function AppearanceChoice(choice: AppearanceChoiceProps) {
  return (
    <ChoiceGroup
      label={profile.studioAppearanceTitle}
      options={['auto', 'female', 'male']}
      labels={{
        auto: profile.studioAppearanceAuto,
        female: profile.studioAppearanceFemale,
        male: profile.studioAppearanceMale,
      }}
      {...choice}
    />
  );
}

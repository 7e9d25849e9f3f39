import { he } from '@/i18n/he';
import type { StudioAppearanceChoice } from '@/store/settings';
import { ChoiceGroup } from './choice-group';
import { type PhysiologicalSex, SEXES } from './personal-details';
import type { SmokingStatus } from './smoking-status';

type ChoiceProps<Value> = {
  value: Value | null;
  onChange: (value: Value) => void;
  disabled?: boolean;
};

export function SexChoice(choice: ChoiceProps<PhysiologicalSex>) {
  const { profile } = he;
  return (
    <ChoiceGroup label={profile.physiologicalSex} options={SEXES} labels={profile} {...choice} />
  );
}

export function SmokingChoice(choice: ChoiceProps<SmokingStatus>) {
  const { profile } = he;
  return (
    <ChoiceGroup
      label={profile.smokingStatus}
      options={['yes', 'no', 'unspecified']}
      labels={{
        yes: profile.smokingYes,
        no: profile.smokingNo,
        unspecified: profile.preferNotToSay,
      }}
      {...choice}
    />
  );
}

/** Who is drawn in the pictures of workouts. */
export function AppearanceChoice(choice: ChoiceProps<StudioAppearanceChoice>) {
  const { profile } = he;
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

const ACTIVITY_LEVELS = ['sedentary', 'low', 'moderate', 'high'] as const;

export function ActivityChoice({ value, onChange }: ChoiceProps<string>) {
  const { profile } = he;
  return (
    <ChoiceGroup
      label={profile.activityLevel}
      options={ACTIVITY_LEVELS}
      labels={profile}
      value={ACTIVITY_LEVELS.find((level) => level === value) ?? null}
      onChange={onChange}
    />
  );
}

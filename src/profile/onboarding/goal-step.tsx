import { he } from '@/i18n/he';
import { ScaleIcon, space, Txt } from '@/ui';
import { ChoiceGroup } from '../choice-group';
import { HabitIcon, StrengthIcon } from '../icons';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

const GOALS = ['habits', 'maintain', 'strength'] as const;

export function GoalStep({ wizard }: { wizard: Onboarding }) {
  const { onboarding, profile } = he;
  return (
    <>
      <StepIntro title={onboarding.goalTitle} />
      <ChoiceGroup
        label={onboarding.goalTitle}
        options={GOALS}
        labels={{
          habits: profile.goalHabits,
          maintain: profile.goalMaintain,
          strength: profile.goalStrength,
        }}
        icons={{ habits: HabitIcon, maintain: ScaleIcon, strength: StrengthIcon }}
        value={GOALS.find((goal) => goal === wizard.answers.goal) ?? null}
        onChange={(goal) => wizard.answer({ goal })}
      />
      <Txt variant="caption" tone="muted" style={{ marginTop: space.lg }}>
        {onboarding.skipDetails}
      </Txt>
    </>
  );
}

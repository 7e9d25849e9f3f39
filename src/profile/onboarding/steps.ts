import type { ComponentType } from 'react';
import { DETAIL_WARNINGS, parsePersonalDetails } from '../personal-details';
import type { OnboardingAnswers } from './answers';
import { EquipmentStep } from './equipment-step';
import { GoalStep } from './goal-step';
import { NameStep } from './name-step';
import { PermissionsStep } from './permissions-step';
import { PersonalStep } from './personal-step';
import { ShareStep } from './share-step';
import type { Onboarding } from './use-onboarding';
import { WelcomeStep } from './welcome-step';

type OnboardingStep = {
  Page: ComponentType<{ wizard: Onboarding }>;
  /** Whether the next step may be opened. Without it, the step can be skipped. */
  isAnswered?(answers: OnboardingAnswers): boolean;
  /** Text of the correction that is needed before the next step, if any. */
  warning?(answers: OnboardingAnswers): string | null;
};

/**
 * The steps of onboarding, in order. All answers are saved together after the last question, which
 * is the step before the permissions.
 */
export const STEPS: readonly [OnboardingStep, ...OnboardingStep[]] = [
  { Page: WelcomeStep },
  { Page: NameStep, isAnswered: ({ displayName }) => displayName.trim() !== '' },
  {
    Page: PersonalStep,
    warning({ details }) {
      const parsed = parsePersonalDetails(details);
      return parsed.ok ? null : DETAIL_WARNINGS[parsed.field];
    },
  },
  { Page: GoalStep },
  { Page: EquipmentStep },
  { Page: ShareStep },
  { Page: PermissionsStep },
];

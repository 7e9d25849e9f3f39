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
  /** Nobody goes on before this. Without it, a step may be left as it is. */
  isAnswered?(answers: OnboardingAnswers): boolean;
  /** What has to be corrected before the next step. */
  warning?(answers: OnboardingAnswers): string | null;
};

/**
 * The set-up, page by page. What the pages between the welcome and the permissions ask is saved in
 * one go after the last of them; `answers.ts` lists where.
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

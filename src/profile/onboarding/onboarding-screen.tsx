import { useFocusEffect } from 'expo-router';
import { type ComponentType, useCallback } from 'react';
import { View } from 'react-native';
import { backButton } from '@/platform/back-button';
import { useApp } from '@/shell/use-app';
import { Banner, KeyboardAwareScreen, space } from '@/ui';
import { EquipmentStep } from './equipment-step';
import { GoalStep } from './goal-step';
import { NameStep } from './name-step';
import { PermissionsStep } from './permissions-step';
import { PersonalStep } from './personal-step';
import type { OnboardingSaveError } from './save-answers';
import { ShareStep } from './share-step';
import { StepHeader } from './step-header';
import { type Onboarding, type OnboardingStep, useOnboarding } from './use-onboarding';
import { WelcomeStep } from './welcome-step';

const PAGES: Record<OnboardingStep, ComponentType<{ wizard: Onboarding }>> = {
  welcome: WelcomeStep,
  name: NameStep,
  personal: PersonalStep,
  goal: GoalStep,
  equipment: EquipmentStep,
  share: ShareStep,
  permissions: PermissionsStep,
};

export function OnboardingScreen() {
  const wizard = useOnboarding();
  const { step, saveError } = wizard;
  useBackButton(wizard);
  const Page = PAGES[step];
  return (
    // A screen of its own for each step, so that each begins at its top.
    <KeyboardAwareScreen key={step} maxWidth={640} contentStyle={{ flexGrow: 1 }}>
      {saveError ? <SaveFailure error={saveError} /> : null}
      {step === 'welcome' ? null : <StepHeader step={step} />}
      <Page wizard={wizard} />
    </KeyboardAwareScreen>
  );
}

/** The phone's own button goes one step back too, and does not throw the answers away. */
function useBackButton({ step, back }: Onboarding) {
  const hasStepBefore = step !== 'welcome' && step !== 'permissions';
  useFocusEffect(
    useCallback(
      () =>
        backButton.subscribe(() => {
          if (hasStepBefore) back();
          return hasStepBefore;
        }),
      [hasStepBefore, back],
    ),
  );
}

function SaveFailure({ error }: { error: OnboardingSaveError }) {
  const { privacy, profile, states } = useApp().strings;
  const titles = {
    appearance: profile.studioAppearanceSaveFailed,
    sharing: privacy.shareSaveFailed,
    profile: states.errorTitle,
  };
  return (
    <View style={{ marginBottom: space.md }}>
      <Banner tone="warning" title={titles[error]} />
    </View>
  );
}

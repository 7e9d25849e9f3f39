import { type ComponentType, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { Banner, Screen, space, useTextGrowth } from '@/ui';
import { EquipmentStep } from './equipment-step';
import { GoalStep } from './goal-step';
import { NameStep } from './name-step';
import { PermissionsStep } from './permissions-step';
import { PersonalStep } from './personal-step';
import type { OnboardingSaveError } from './save-answers';
import { ShareStep } from './share-step';
import { StepButtons } from './step-buttons';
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

/** Below this the keyboard is open, or the text is large on a small phone. */
const LITTLE_ROOM = 500;

/** What is asked scrolls when the phone is small; the buttons stay in reach, above the keyboard. */
export function OnboardingScreen() {
  const wizard = useOnboarding();
  const { bottom } = useSafeAreaInsets();
  const { step, saveError, isAsking } = wizard;
  const [height, setHeight] = useState(Number.POSITIVE_INFINITY);
  const textGrowth = useTextGrowth(2);
  // One step, and the answers are not thrown away.
  useBackButton(isAsking, wizard.back);
  const Page = PAGES[step];
  return (
    <Screen scroll={false} maxWidth={640} bottomInset={bottom} contentStyle={styles.fill}>
      <View
        style={styles.fill}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      >
        {saveError ? <SaveFailure error={saveError} /> : null}
        <ScrollView
          // Another one for each step, so that each begins at its top.
          key={step}
          style={styles.scroll}
          contentContainerStyle={styles.page}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
        >
          {step === 'welcome' ? null : <StepHeader step={step} />}
          <Page wizard={wizard} />
        </ScrollView>
        {isAsking ? (
          <StepButtons wizard={wizard} sideBySide={height / textGrowth < LITTLE_ROOM} />
        ) : null}
      </View>
    </Screen>
  );
}

function SaveFailure({ error }: { error: OnboardingSaveError }) {
  const { onboarding, privacy, profile, states } = he;
  const titles = {
    appearance: profile.studioAppearanceSaveFailed,
    sharing: privacy.shareSaveFailed,
    profile: states.errorTitle,
  };
  return (
    <View style={styles.failure}>
      <Banner
        tone="warning"
        title={titles[error]}
        body={error === 'sharing' ? onboarding.shareSentLater : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  failure: { paddingTop: space.sm },
  // As wide as the screen, so that nothing is cut at the edges of what scrolls.
  scroll: { flex: 1, marginHorizontal: -space.lg },
  page: { flexGrow: 1, paddingTop: space.sm, paddingHorizontal: space.lg },
});

import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { Banner, Screen, space } from '@/ui';
import type { OnboardingSaveError } from './save-answers';
import { StepButtons } from './step-buttons';
import { StepHeader } from './step-header';
import { useOnboarding } from './use-onboarding';

/** The current step of onboarding. A failed save stays in sight above the scrolled page. */
export function OnboardingScreen() {
  const wizard = useOnboarding();
  const { bottom } = useSafeAreaInsets();
  const { Page, stepIndex, saveError, isAsking } = wizard;
  // Goes back one step instead of leaving onboarding.
  useBackButton(isAsking, wizard.back);
  return (
    <Screen scroll={false} maxWidth={640} contentStyle={styles.screen}>
      {saveError ? <SaveFailure error={saveError} /> : null}
      <ScrollView
        // Remounted for each step: it begins at the top, and a second press that arrives together with
        // the first does nothing, since its button is gone.
        key={stepIndex}
        style={styles.scroll}
        contentContainerStyle={[styles.page, { paddingBottom: space.xxl + bottom }]}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      >
        {stepIndex === 0 ? null : <StepHeader stepIndex={stepIndex} />}
        <Page wizard={wizard} />
        {isAsking ? <StepButtons wizard={wizard} /> : null}
      </ScrollView>
    </Screen>
  );
}

function SaveFailure({ error }: { error: OnboardingSaveError }) {
  const { privacy, profile, states } = he;
  const titles = {
    appearance: profile.studioAppearanceSaveFailed,
    sharing: privacy.shareSaveFailed,
    profile: states.errorTitle,
  };
  return (
    <View style={styles.failure}>
      <Banner tone="warning" title={titles[error]} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingBottom: 0 },
  failure: { paddingVertical: space.sm },
  // Full width: otherwise the scroll view clips shadows and outlines at its edges.
  scroll: { flex: 1, marginHorizontal: -space.lg },
  page: { flexGrow: 1, paddingTop: space.sm, paddingHorizontal: space.lg },
});

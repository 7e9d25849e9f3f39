import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { Banner, Screen, space, useTextGrowth } from '@/ui';
import type { OnboardingSaveError } from './save-answers';
import { StartButton, StepButtons } from './step-buttons';
import { StepHeader } from './step-header';
import { useOnboarding } from './use-onboarding';

/** Less height is left when the keyboard is open, or on a small phone with large text. */
const COMPACT_HEIGHT = 500;

/** The current step of onboarding. Its content scrolls; the buttons stay above the keyboard. */
export function OnboardingScreen() {
  const wizard = useOnboarding();
  const { bottom } = useSafeAreaInsets();
  const { Page, stepIndex, saveError, isAsking } = wizard;
  const [height, setHeight] = useState(Number.POSITIVE_INFINITY);
  const textGrowth = useTextGrowth(2);
  // Goes back one step instead of leaving onboarding.
  useBackButton(isAsking, wizard.back);
  return (
    <Screen scroll={false} maxWidth={640} bottomInset={bottom} contentStyle={styles.fill}>
      <View
        style={styles.fill}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      >
        {saveError ? <SaveFailure error={saveError} /> : null}
        <ScrollView
          // Remounted for each step, so that it begins at the top.
          key={stepIndex}
          style={styles.scroll}
          contentContainerStyle={styles.page}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
        >
          {stepIndex === 0 ? null : <StepHeader stepIndex={stepIndex} />}
          <Page wizard={wizard} />
        </ScrollView>
        {stepIndex === 0 ? <StartButton wizard={wizard} /> : null}
        {isAsking ? (
          <StepButtons wizard={wizard} sideBySide={height / textGrowth < COMPACT_HEIGHT} />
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
    'sharing-later': onboarding.shareSentLater,
    profile: states.errorTitle,
  };
  return (
    <View style={styles.failure}>
      <Banner isLive tone={error === 'sharing-later' ? 'info' : 'warning'} title={titles[error]} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  failure: { paddingTop: space.sm },
  // Full width: otherwise the scroll view clips shadows and outlines at its edges.
  scroll: { flex: 1, marginHorizontal: -space.lg },
  page: { flexGrow: 1, paddingTop: space.sm, paddingHorizontal: space.lg },
});

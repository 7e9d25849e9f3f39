import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { Banner, Screen, space, useTextGrowth } from '@/ui';
import type { OnboardingSaveError } from './save-answers';
import { StepButtons } from './step-buttons';
import { StepHeader } from './step-header';
import { useOnboarding } from './use-onboarding';

/** Below this the keyboard is open, or the text is large on a small phone. */
const LITTLE_ROOM = 500;

/** What is asked scrolls when the phone is small; the buttons stay in reach, above the keyboard. */
export function OnboardingScreen() {
  const wizard = useOnboarding();
  const { bottom } = useSafeAreaInsets();
  const { Page, place, saveError, isAsking } = wizard;
  const [height, setHeight] = useState(Number.POSITIVE_INFINITY);
  const textGrowth = useTextGrowth(2);
  // One step, and the answers are not thrown away.
  useBackButton(isAsking, wizard.back);
  return (
    <Screen scroll={false} maxWidth={640} bottomInset={bottom} contentStyle={styles.fill}>
      <View
        style={styles.fill}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      >
        {saveError ? <SaveFailure error={saveError} /> : null}
        <ScrollView
          // Another one for each step, so that each begins at its top.
          key={place}
          style={styles.scroll}
          contentContainerStyle={styles.page}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
        >
          {place === 0 ? null : <StepHeader place={place} />}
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
  const { onboarding, profile, states } = he;
  const titles = {
    appearance: profile.studioAppearanceSaveFailed,
    sharing: onboarding.shareSentLater,
    profile: states.errorTitle,
  };
  return (
    <View style={styles.failure}>
      <Banner isLive tone={error === 'sharing' ? 'info' : 'warning'} title={titles[error]} />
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

import { View } from 'react-native';
import { he } from '@/i18n/he';
import { logFailure } from '@/platform/log-failure';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getActiveGoals } from '@/store/goals';
import { Banner, Button, Card, Screen, SectionHeader, Stack, space, ToggleRow } from '@/ui';
import { Explanations } from './explanations';
import { OwnGoals } from './own-goals';
import { WaterTargetCard } from './water-target-card';

/** The owner's own goals, and reference amounts from the literature. */
export function GoalsScreen() {
  const { session, store, version } = useApp();
  const { goals, uiSettings } = he;
  const { data } = useAsyncData(() => getActiveGoals(store, session.ownerId), [], {
    refreshOn: [version],
  });
  const known = data ?? [];
  return (
    <Screen>
      <SubScreenHeader title={goals.whyTitle} subtitle={uiSettings.goalsSubtitle} />
      <Stack gap={space.xxl}>
        <Banner
          tone="warning"
          isLive={false}
          title={goals.referenceOnly}
          body={goals.referenceOnlyBody}
        />
        <OwnGoals goals={known} />
        {session.isDemo ? null : (
          <View>
            <SectionHeader title={goals.setManual} />
            <WaterTargetCard goals={known} />
          </View>
        )}
        <Explanations />
        <HideNumbers />
        <Banner title={goals.activityAlreadyIncluded} />
        <Button variant="secondary" label={uiSettings.otherManualGoalsUnavailable} disabled />
      </Stack>
    </Screen>
  );
}

function HideNumbers() {
  const { settings, updateSettings } = useApp();
  return (
    <Card>
      <ToggleRow
        title={he.goals.hideNumbers}
        subtitle={he.goals.hideNumbersBody}
        value={settings.hideNumbers}
        onValueChange={(hideNumbers) =>
          void updateSettings({ hideNumbers }).catch(logFailure('saving the settings'))
        }
      />
    </Card>
  );
}

import { View } from 'react-native';
import { SubScreenHeader } from '@/shell/headers';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { getActiveGoals } from '@/store/goals';
import {
  Banner,
  Button,
  Card,
  Screen,
  SectionHeader,
  Stack,
  StateView,
  space,
  ToggleRow,
} from '@/ui';
import { Explanations } from './explanations';
import { OwnGoals } from './own-goals';
import { WaterTargetCard } from './water-target-card';

/** What the person aims at, and what the literature says about the rest. */
export function GoalsScreen() {
  const { session, store, strings, version } = useApp();
  const { goals, states, uiSettings } = strings;
  const { data, error } = useAsyncData(() => getActiveGoals(store, session.ownerId), [], [version]);
  return (
    <Screen>
      <SubScreenHeader title={goals.whyTitle} subtitle={uiSettings.goalsSubtitle} />
      {data || error ? (
        <Stack gap={space.xxl}>
          <Banner tone="warning" title={goals.referenceOnly} body={goals.referenceOnlyBody} />
          <OwnGoals goals={data ?? []} />
          <View>
            <SectionHeader title={goals.setManual} />
            <WaterTargetCard goals={data ?? []} />
          </View>
          <Explanations />
          <HideNumbers />
          <Banner title={goals.activityAlreadyIncluded} />
          <Button variant="secondary" label={uiSettings.otherManualGoalsUnavailable} disabled />
        </Stack>
      ) : (
        <StateView state="loading" title={states.loadingTitle} />
      )}
    </Screen>
  );
}

function HideNumbers() {
  const { settings, strings, updateSettings } = useApp();
  return (
    <Card>
      <ToggleRow
        title={strings.goals.hideNumbers}
        subtitle={strings.goals.hideNumbersBody}
        value={settings.hideNumbers}
        onValueChange={(hideNumbers) => void updateSettings({ hideNumbers }).catch(() => undefined)}
      />
    </Card>
  );
}

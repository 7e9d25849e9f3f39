import { View } from 'react-native';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { mayLimitFluids } from '@/store/health-limits';
import { Button, Card, Screen, SectionHeader, Stack, StateView, space, ToggleRow } from '@/ui';
import { Explanations } from './explanations';
import { OwnGoals } from './own-goals';
import { useGoalsToday } from './use-goals-today';
import { WaterTargetCard } from './water-target-card';

/** What the person aims at and how far today has come, and what the literature says about the rest. */
export function GoalsScreen() {
  const { profile } = useApp();
  const { goals, states, uiSettings } = he;
  const { data, error } = useGoalsToday();
  const known = data ?? { goals: [], steps: null, drunkMl: null };
  return (
    <Screen>
      <SubScreenHeader title={goals.whyTitle} subtitle={uiSettings.goalsSubtitle} />
      {data || error ? (
        <Stack gap={space.xxl}>
          <OwnGoals today={known} />
          {mayLimitFluids(profile) ? null : (
            <View>
              <SectionHeader title={goals.setManual} />
              <WaterTargetCard goals={known.goals} />
            </View>
          )}
          <Explanations />
          <HideNumbers />
          <Button variant="secondary" label={uiSettings.otherManualGoalsUnavailable} disabled />
        </Stack>
      ) : (
        <StateView state="loading" title={states.loadingTitle} />
      )}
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
        onValueChange={(hideNumbers) => void updateSettings({ hideNumbers }).catch(() => undefined)}
      />
    </Card>
  );
}

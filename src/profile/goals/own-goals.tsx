import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatNumber, formatVolumeOf } from '@/i18n/format';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import type { GoalVersionRow } from '@/store/tables/profile';
import { Card, Divider, ListRow, ProgressBar, SectionHeader, space, Txt, useTheme } from '@/ui';
import type { GoalsToday } from './use-goals-today';

const names = new Map(Object.entries(he.goals));

/** Each with what today has brought. One without a number has nothing to reach, and comes last. */
export function OwnGoals({ today }: { today: GoalsToday }) {
  const goals = [...today.goals].sort(
    (a, b) => Number(a.value === null) - Number(b.value === null),
  );
  return (
    <View>
      <SectionHeader title={he.goals.title} subtitle={he.goals.sourceUser} />
      <Card>
        {goals.length === 0 ? <Txt>{he.uiSettings.noPersonalGoal}</Txt> : null}
        {goals.map((goal, index) => (
          <Fragment key={goal.id}>
            {index > 0 ? <Divider /> : null}
            <OwnGoal goal={goal} today={today} />
          </Fragment>
        ))}
      </Card>
    </View>
  );
}

type OwnGoalProps = { goal: GoalVersionRow; today: GoalsToday };

function OwnGoal({ goal: { domain, value }, today }: OwnGoalProps) {
  const { colors } = useTheme();
  const router = useRouter();
  const name = names.get(domain) ?? domain;
  if (value === null) return <ListRow title={name} subtitle={he.common.noData} />;
  if (domain === 'steps') {
    const steps = today.steps ?? 0;
    return (
      <View>
        <ListRow
          title={name}
          subtitle={`${formatNumber(steps)} ${he.common.of} ${formatNumber(value)} ${he.common.steps}`}
          onPress={() => router.push('/steps')}
        />
        <Progress name={name} ratio={steps / value} color={colors.domainSteps} />
      </View>
    );
  }
  if (domain === 'water') {
    const drunkMl = today.drunkMl ?? 0;
    return (
      <View>
        <ListRow title={name} subtitle={formatVolumeOf(drunkMl, value)} />
        <Progress name={name} ratio={drunkMl / value} color={colors.domainWater} />
      </View>
    );
  }
  return (
    <ListRow
      title={name}
      trailing={
        <HideableNumbers>
          <Txt weight="bold">{formatNumber(value)}</Txt>
        </HideableNumbers>
      }
    />
  );
}

type ProgressProps = { name: string; ratio: number; color: string };

function Progress({ name, ratio, color }: ProgressProps) {
  return (
    <View style={styles.progress}>
      <ProgressBar ratio={ratio} color={color} accessibilityLabel={name} />
    </View>
  );
}

const styles = StyleSheet.create({ progress: { paddingBottom: space.lg } });

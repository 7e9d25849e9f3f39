import { StyleSheet, View } from 'react-native';
import { fill } from '@/i18n/fill';
import { formatNumber, formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { groupGoalProgress } from '@/store/league';
import {
  Badge,
  Card,
  ProgressBar,
  ProgressRing,
  Row,
  Stack,
  StateView,
  space,
  Txt,
  useTheme,
  withAlpha,
} from '@/ui';
import type { SetGoal, SharedGoal } from './use-group-goal';

/** The group's weekly goal with its progress, or a hint if the group has none. */
export function GroupGoalCard({ goal }: { goal: SharedGoal }) {
  const { today } = he;
  if (goal.kind === 'none') return null;
  if (goal.kind === 'set') return <GoalProgress goal={goal} />;
  return (
    <StateView
      compact
      state="empty"
      title={today.groupGoalEmptyTitle}
      body={today.groupGoalEmptyBody}
    />
  );
}

function GoalProgress({ goal }: { goal: SetGoal }) {
  const { target, achieved } = goal;
  const { isDemo } = useApp().session;
  const { common, friends, today } = he;
  const { colors } = useTheme();
  const { ratio } = groupGoalProgress(goal);
  const ink = colors.onBrandAccent;
  const progress = { ratio, color: ink, trackColor: withAlpha(ink, 0.18) };
  return (
    <Card variant="action">
      <Row gap={space.lg}>
        <Stack gap={space.sm} style={styles.texts}>
          <Txt variant="h3" weight="bold" tone="onBrandAccent">
            {today.groupGoal}
          </Txt>
          <Txt tone="onBrandAccent">
            {formatNumber(achieved)} {common.of}{' '}
            {fill(`{count} ${friends.workoutsThisWeek}`, { count: formatNumber(target) })}
          </Txt>
          <View aria-hidden>
            <ProgressBar {...progress} accessibilityLabel={today.groupGoal} />
          </View>
          {isDemo ? (
            <Row>
              <Badge tone="demo" label={common.exampleOnly} />
            </Row>
          ) : null}
          <Txt variant="caption" tone="onBrandAccent">
            {isDemo ? today.groupGoalDemoNote : today.groupGoalLiveNote}
          </Txt>
        </Stack>
        <ProgressRing
          {...progress}
          size={72}
          thickness={8}
          label={formatPercent(ratio)}
          accessibilityLabel={today.groupGoal}
        />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, minWidth: 0 } });

import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { DayScore } from '@/store/scoring';
import { Card, Divider, SectionHeader, Stack, space, useTheme } from '@/ui';
import { DailyScore } from './daily-score';
import { HabitTicks } from './habit-ticks';
import { movementOf, stepsText } from './movement';
import { PlanRow } from './plan-row';
import { PlannedWorkout } from './planned-workout';
import { ScoreExplanation } from './score-explanation';

export function PlanSection({ dayScore }: { dayScore: DayScore }) {
  const { stepsTarget, stepsTargetIsPersonal } = useApp();
  const { common, score, today } = he;
  const { colors } = useTheme();
  const [isExplained, setExplained] = useState(false);

  const movement = movementOf(dayScore);
  const goal = counted(movement?.target ?? stepsTarget, 'steps');
  // The plan keeps the goal with which the day began.
  const isGoalNew = movement?.target !== undefined && movement.target !== stepsTarget;
  const done = `${stepsText(movement)} ${common.of} ${goal}`;
  return (
    <View style={styles.section}>
      <SectionHeader
        title={today.todayPlan}
        action={isExplained ? score.howItWorksClose : score.howItWorks}
        onAction={() => setExplained(!isExplained)}
      />
      <Stack gap={space.lg}>
        {isExplained ? <ScoreExplanation /> : null}
        <Card>
          <Stack gap={space.lg}>
            <PlanRow
              title={score.movement}
              detail={
                movement?.achieved === undefined
                  ? `${stepsTargetIsPersonal ? today.stepsGoal : today.stepsGoalDefault} ${goal}`
                  : isGoalNew
                    ? `${done} · ${today.newGoalTomorrow}`
                    : done
              }
              ratio={movement?.ratio ?? null}
              color={colors.domainSteps}
            />
            <PlannedWorkout dayScore={dayScore} />
            <HabitTicks dayScore={dayScore} />
            <Divider />
            <DailyScore dayScore={dayScore} />
          </Stack>
        </Card>
      </Stack>
    </View>
  );
}

const styles = StyleSheet.create({ section: { marginTop: space.sm } });

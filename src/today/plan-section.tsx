import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { DayScore } from '@/store/scoring';
import { Card, Row, SectionHeader, Stack, space, Txt, useTheme } from '@/ui';
import { HabitTicks } from './habit-ticks';
import { movementOf, stepsRatio, stepsText } from './movement';
import { PlanRow } from './plan-row';
import { ScoreExplanation } from './score-explanation';

/** The day's plan with its progress and score. */
export function PlanSection({ dayScore }: { dayScore: DayScore }) {
  const { stepsTarget } = useApp();
  const { common, score, today } = he;
  const { colors } = useTheme();
  const [isExplained, setExplained] = useState(false);

  const movement = movementOf(dayScore);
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
              detail={`${stepsText(movement)} ${common.of} ${counted(stepsTarget, 'steps')}`}
              ratio={stepsRatio(movement, stepsTarget)}
              pendingText={movement?.status === 'measured' ? undefined : common.pendingData}
              color={colors.domainSteps}
            />
            <HabitTicks dayScore={dayScore} />
            <Row justify="space-between" wrap>
              <Txt weight="medium">{score.dailyScore}</Txt>
              {dayScore.score === null ? (
                <Txt tone="muted">{common.pendingData}</Txt>
              ) : (
                <Txt variant="h2" weight="black" accessibilityRole="text">
                  {dayScore.score}
                </Txt>
              )}
            </Row>
          </Stack>
        </Card>
      </Stack>
    </View>
  );
}

const styles = StyleSheet.create({ section: { marginTop: space.sm } });

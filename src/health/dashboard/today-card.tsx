import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fill } from '@/i18n/fill';
import { formatCount, formatDate, formatNumber, formatPercent } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { useApp } from '@/shell/use-app';
import {
  Badge,
  Card,
  ProgressRing,
  Row,
  radius,
  Stack,
  StepsIcon,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { currentStepGoalStreak, type StepHistory, summarizeStepWeeks } from '../step-history';

/** How today compares with the days that were measured. */
function comparison(
  steps: number | null,
  history: StepHistory | null,
  texts: Strings['stepsDashboard'],
): string {
  const average = history?.average ?? null;
  if (steps === null || average === null || !history || history.measuredDays < 2) {
    return texts.noComparison;
  }
  if (steps === average) return texts.todayMatchesAverage;
  const text = steps > average ? texts.todayAboveAverage : texts.todayBelowAverage;
  return fill(text, { value: formatNumber(Math.abs(steps - average)) });
}

export function TodayCard({ history }: { history: StepHistory | null }) {
  const { strings, stepsTarget, today } = useApp();
  const { common, stepsDashboard } = strings;
  const { colors } = useTheme();
  const steps = history?.days.find(({ date }) => date === today)?.value ?? null;
  const ratio = steps === null ? null : steps / stepsTarget;
  const thisWeek = history ? summarizeStepWeeks(history)[0] : undefined;
  const streak = history ? currentStepGoalStreak(history, today, stepsTarget) : 0;
  return (
    <Card>
      <Stack gap={space.xl}>
        <Row gap={space.md} wrap>
          <View aria-hidden style={[styles.icon, { backgroundColor: colors.actionAlt }]}>
            <StepsIcon size={24} />
          </View>
          <Stack gap={2} style={styles.titles}>
            <Txt variant="h3" weight="bold">
              {stepsDashboard.todayProgress}
            </Txt>
            <Txt variant="caption" tone="muted">
              {formatDate(today)}
            </Txt>
          </Stack>
          <Badge
            tone={ratio !== null && ratio >= 1 ? 'success' : 'neutral'}
            label={ratio === null ? common.noData : formatPercent(Math.min(1, ratio))}
          />
        </Row>
        <Row wrap gap={space.xl} justify="center">
          <TodayRing steps={steps} ratio={ratio} />
          <Stack gap={space.sm} style={styles.tiles}>
            <Row align="stretch">
              <HeroMetric
                label={stepsDashboard.thisWeek}
                value={thisWeek?.total ?? null}
                one={stepsDashboard.oneStep}
                unit={common.steps}
              />
              <HeroMetric
                label={stepsDashboard.average}
                value={history?.average ?? null}
                one={stepsDashboard.oneStep}
                unit={common.steps}
              />
            </Row>
            <Row align="stretch">
              <HeroMetric
                label={stepsDashboard.best}
                value={history?.best?.value ?? null}
                one={stepsDashboard.oneStep}
                unit={common.steps}
              />
              <HeroMetric
                label={stepsDashboard.goalStreak}
                value={streak}
                one={stepsDashboard.oneDay}
                unit={stepsDashboard.daysUnit}
              />
            </Row>
          </Stack>
        </Row>
        <Txt variant="bodySm" tone="muted" align="center">
          {comparison(steps, history, stepsDashboard)}
        </Txt>
      </Stack>
    </Card>
  );
}

function TodayRing({ steps, ratio }: { steps: number | null; ratio: number | null }) {
  const { strings, stepsTarget } = useApp();
  const { stepsDashboard, common } = strings;
  const { textScale } = useTheme();
  const isNarrow = useWindowDimensions().width < 420;
  return (
    <View>
      <ProgressRing
        ratio={ratio}
        size={isNarrow ? 220 : 252}
        thickness={18}
        accessibilityLabel={strings.today.progress}
      />
      <View style={[StyleSheet.absoluteFill, styles.centre]}>
        <Txt variant="bodySm" weight="medium" tone="muted">
          {stepsDashboard.today}
        </Txt>
        {steps === null ? (
          <Txt variant="h3" weight="bold" tone="muted" accessibilityRole="text">
            {common.noData}
          </Txt>
        ) : (
          <Txt variant={textScale > 1.1 ? 'display' : 'mega'} weight="black">
            {formatNumber(steps)}
          </Txt>
        )}
        <Txt variant="caption" tone="muted" align="center" style={styles.goal}>
          {fill(stepsDashboard.ofGoal, { goal: formatNumber(stepsTarget) })}
        </Txt>
      </View>
    </View>
  );
}

type HeroMetricProps = { label: string; value: number | null; one: string; unit: string };

function HeroMetric({ label, value, one, unit }: HeroMetricProps) {
  const { colors } = useTheme();
  const { noData } = useApp().strings.common;
  const spoken = value === null ? noData : formatCount(value, one, unit);
  return (
    <View
      accessible
      role="figure"
      aria-label={`${label}, ${spoken}`}
      style={[styles.tile, { backgroundColor: colors.surfaceAlt }]}
    >
      <Txt variant="caption" tone="muted">
        {label}
      </Txt>
      {value === null ? (
        <Txt weight="bold" tone="muted">
          {noData}
        </Txt>
      ) : (
        <Row wrap gap={space.xs} align="baseline">
          <Txt variant="h3" weight="black" accessibilityRole="text">
            {value === 1 ? one : formatNumber(value)}
          </Txt>
          {value === 1 ? null : (
            <Txt variant="tiny" tone="muted">
              {unit}
            </Txt>
          )}
        </Row>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  icon: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  titles: { flexGrow: 1, flexShrink: 1 },
  centre: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  // Below the middle the ring leaves less room.
  goal: { maxWidth: 136 },
  tiles: { flexGrow: 1, flexBasis: 260, minWidth: 0 },
  tile: { flex: 1, minWidth: 0, gap: space.xxs, padding: space.md, borderRadius: radius.md },
});

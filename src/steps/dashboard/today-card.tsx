import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { type Counted, counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { formatDate, formatNumber, formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import {
  Amount,
  Badge,
  Card,
  fontSize,
  IconTile,
  lineHeight,
  ProgressRing,
  Row,
  radius,
  Stack,
  StepsIcon,
  space,
  type TextVariant,
  Txt,
  useTextGrowth,
  useTheme,
} from '@/ui';
import { currentStepGoalStreak, type StepHistory, summarizeStepWeeks } from '../step-history';

/** Compares today's steps with the average of the period. */
function comparisonText(steps: number | null, history: StepHistory | null): string {
  const texts = he.stepsDashboard;
  const average = history?.average ?? null;
  if (steps === null || average === null || !history || history.measuredDays < 2) {
    return texts.noComparison;
  }
  if (steps === average) return texts.todayMatchesAverage;
  const text = steps > average ? texts.todayAboveAverage : texts.todayBelowAverage;
  return fill(text, { value: formatNumber(Math.abs(steps - average)) });
}

/** Limit for large text inside the ring, whose size is fixed. */
const MAX_TEXT_GROWTH = 1.35;

export function TodayCard({ history }: { history: StepHistory | null }) {
  const { stepsTarget, today } = useApp();
  const { common, stepsDashboard } = he;
  const steps = history?.days.find(({ date }) => date === today)?.value ?? null;
  const ratio = steps === null ? null : steps / stepsTarget;
  const thisWeek = history ? summarizeStepWeeks(history)[0] : undefined;
  return (
    <Card>
      <Stack gap={space.xl}>
        <Row gap={space.md} wrap>
          <IconTile>
            <StepsIcon size={24} />
          </IconTile>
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
                counts="steps"
              />
              <HeroMetric
                label={stepsDashboard.average}
                value={history?.average ?? null}
                counts="steps"
              />
            </Row>
            <Row align="stretch">
              <HeroMetric
                label={stepsDashboard.best}
                value={history?.best?.value ?? null}
                counts="steps"
              />
              <HeroMetric
                label={stepsDashboard.goalStreak}
                value={history ? currentStepGoalStreak(history, today, stepsTarget) : 0}
                counts="days"
              />
            </Row>
          </Stack>
        </Row>
        <Txt variant="bodySm" tone="muted" align="center">
          {comparisonText(steps, history)}
        </Txt>
      </Stack>
    </Card>
  );
}

function TodayRing({ steps, ratio }: { steps: number | null; ratio: number | null }) {
  const { stepsTarget } = useApp();
  const { stepsDashboard, common } = he;
  const growth = useTextGrowth(MAX_TEXT_GROWTH);
  const grown = (variant: TextVariant) => ({
    fontSize: fontSize[variant] * growth,
    lineHeight: lineHeight[variant] * growth,
  });
  const isNarrow = useWindowDimensions().width < 420;
  return (
    <View>
      <ProgressRing
        ratio={ratio}
        size={isNarrow ? 220 : 252}
        thickness={18}
        accessibilityLabel={he.today.progress}
      />
      <View style={[StyleSheet.absoluteFill, styles.centre]}>
        <Txt allowFontScaling={false} weight="medium" tone="muted" style={grown('bodySm')}>
          {stepsDashboard.today}
        </Txt>
        {steps === null ? (
          <Txt variant="h3" weight="bold" tone="muted" accessibilityRole="text">
            {common.noData}
          </Txt>
        ) : (
          <Txt
            allowFontScaling={false}
            weight="black"
            style={grown(growth > 1.1 ? 'display' : 'mega')}
          >
            {formatNumber(steps)}
          </Txt>
        )}
        <Txt
          allowFontScaling={false}
          tone="muted"
          align="center"
          style={[styles.goal, grown('caption')]}
        >
          {fill(stepsDashboard.ofGoal, { goal: formatNumber(stepsTarget) })}
        </Txt>
      </View>
    </View>
  );
}

type HeroMetricProps = { label: string; value: number | null; counts: Counted };

function HeroMetric({ label, value, counts }: HeroMetricProps) {
  const { colors } = useTheme();
  const { noData } = he.common;
  const spoken = value === null ? noData : counted(value, counts);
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
        <Amount variant="h3" count={value} of={counts} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  titles: { flexGrow: 1, flexShrink: 1 },
  centre: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  // The ring is narrower below its middle.
  goal: { maxWidth: 136 },
  tiles: { flexGrow: 1, flexBasis: 260, minWidth: 0 },
  tile: { flex: 1, minWidth: 0, gap: space.xxs, padding: space.md, borderRadius: radius.md },
});

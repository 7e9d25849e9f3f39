import { type Href, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import {
  AdaptiveGrid,
  Badge,
  Button,
  Card,
  ProgressBar,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';
import { MIN_MEASURED_DAYS } from './compare-periods';
import type { InsightsData } from './read-insights';
import { stepGoalEvidence } from './step-goal-evidence';

/** One suggestion for movement and one for sleep. */
export function NextSteps({ data }: { data: InsightsData }) {
  const { insightActionsTitle, insightActionsBody } = he.uxRefresh;
  return (
    <Stack gap={0}>
      <SectionHeader title={insightActionsTitle} subtitle={insightActionsBody} />
      <AdaptiveGrid minItemWidth={250}>
        <StepsNextStep data={data} />
        <SleepNextStep data={data} />
      </AdaptiveGrid>
    </Stack>
  );
}

function StepsNextStep({ data: { stepsComparison, stepDays } }: { data: InsightsData }) {
  const { stepsTarget } = useApp();
  const { insights, uxRefresh } = he;
  const { goalDays, measuredDays } = stepGoalEvidence(stepDays, stepsTarget);
  const { currentCount, direction } = stepsComparison;
  const isMissing = currentCount < MIN_MEASURED_DAYS;
  const advice = {
    less: uxRefresh.insightStepsLessAction,
    more: uxRefresh.insightStepsMoreAction,
    same: uxRefresh.insightStepsSteadyAction,
    insufficient: uxRefresh.insightStepsSteadyAction,
  };
  return (
    <NextStepCard
      topic={uxRefresh.insightMovementFocus}
      title={isMissing ? insights.stepsMissingTitle : insights.stepsActionTitle}
      body={isMissing ? insights.stepsMissingBody : advice[direction]}
      action={isMissing ? insights.connectSteps : insights.openSteps}
      href={isMissing ? '/settings/permissions' : '/steps'}
    >
      {goalDays !== null && measuredDays > 0 ? (
        <GoalDays goalDays={goalDays} measuredDays={measuredDays} />
      ) : null}
    </NextStepCard>
  );
}

function GoalDays({ goalDays, measuredDays }: { goalDays: number; measuredDays: number }) {
  const { stepsTarget } = useApp();
  const { insightGoalDays, insightCurrentGoalNote } = he.uxRefresh;
  const text = fill(insightGoalDays, {
    count: goalDays,
    total: measuredDays,
    goal: formatNumber(stepsTarget),
  });
  return (
    <Stack gap={space.sm}>
      {/* Also the accessibility label of the bar. */}
      <Txt aria-hidden variant="bodySm">
        {text}
      </Txt>
      <ProgressBar ratio={goalDays / measuredDays} accessibilityLabel={text} />
      <Txt variant="caption" tone="muted">
        {insightCurrentGoalNote}
      </Txt>
    </Stack>
  );
}

function SleepNextStep({ data: { sleepComparison } }: { data: InsightsData }) {
  const { insights, uxRefresh } = he;
  const isMissing = sleepComparison.currentCount < MIN_MEASURED_DAYS;
  return (
    <NextStepCard
      topic={uxRefresh.insightSleepFocus}
      title={isMissing ? insights.sleepMissingTitle : insights.sleepActionTitle}
      body={isMissing ? insights.sleepMissingBody : uxRefresh.insightSleepNextAction}
      action={insights.openSleep}
      href="/sleep"
    >
      <Txt variant="caption" tone="muted">
        {uxRefresh.insightSleepMeaning}
      </Txt>
    </NextStepCard>
  );
}

type NextStepCardProps = {
  topic: string;
  title: string;
  body: string;
  action: string;
  href: Href;
  children: ReactNode;
};

function NextStepCard({ topic, title, body, action, href, children }: NextStepCardProps) {
  const router = useRouter();
  return (
    <Card>
      <Stack>
        <Stack gap={space.xs} style={{ alignItems: 'flex-start' }}>
          <Badge label={topic} />
          <Txt variant="h3" weight="bold">
            {title}
          </Txt>
          <Txt variant="bodySm">{body}</Txt>
        </Stack>
        {children}
        <Button label={action} onPress={() => router.push(href)} />
      </Stack>
    </Card>
  );
}

import { type Href, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { permissionsFor } from '@/permissions/permissions-address';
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
import { FEWEST_DAYS } from './compare-periods';
import { mainFocus } from './focus';
import type { InsightsData } from './read-insights';
import { stepGoalEvidence } from './step-goal-evidence';
import { stepsAdvice } from './steps-advice';

/** Something small for movement and for sleep; what would do more comes first. */
export function NextSteps({ data }: { data: InsightsData }) {
  const { insightActionsTitle, insightActionsBody } = he.uxRefresh;
  const main = mainFocus(data.stepsComparison, data.sleepComparison);
  const steps = <StepsNextStep key="steps" data={data} isMain={main === 'steps'} />;
  const sleep = <SleepNextStep key="sleep" data={data} isMain={main === 'sleep'} />;
  return (
    <Stack gap={0}>
      <SectionHeader title={insightActionsTitle} subtitle={insightActionsBody} />
      <AdaptiveGrid minItemWidth={250}>
        {main === 'steps' ? [steps, sleep] : [sleep, steps]}
      </AdaptiveGrid>
    </Stack>
  );
}

type NextStepProps = { data: InsightsData; isMain: boolean };

function StepsNextStep({ data: { stepsComparison, stepDays }, isMain }: NextStepProps) {
  const { stepsTarget } = useApp();
  const { insights, uxRefresh } = he;
  const { goalDays, measuredDays } = stepGoalEvidence(stepDays, stepsTarget);
  const isMissing = stepsComparison.currentCount < FEWEST_DAYS;
  return (
    <NextStepCard
      topic={uxRefresh.insightMovementFocus}
      title={isMissing ? insights.stepsMissingTitle : insights.stepsActionTitle}
      body={isMissing ? insights.stepsMissingBody : stepsAdvice(stepsComparison, stepsTarget)}
      action={isMissing ? insights.connectSteps : insights.openSteps}
      href={isMissing ? permissionsFor('steps') : '/steps'}
      isMain={isMain}
    >
      {/* Of a single day there is nothing to count, and nobody needs to read that it was none. */}
      {goalDays && measuredDays > 1 ? (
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
      <Txt variant="bodySm">{text}</Txt>
      <ProgressBar ratio={goalDays / measuredDays} accessibilityLabel={text} />
      <Txt variant="caption" tone="muted">
        {insightCurrentGoalNote}
      </Txt>
    </Stack>
  );
}

function SleepNextStep({ data: { sleepComparison }, isMain }: NextStepProps) {
  const { insights, uxRefresh } = he;
  const isMissing = sleepComparison.currentCount < FEWEST_DAYS;
  return (
    <NextStepCard
      topic={uxRefresh.insightSleepFocus}
      title={isMissing ? insights.sleepMissingTitle : insights.sleepActionTitle}
      body={isMissing ? undefined : uxRefresh.insightSleepNextAction}
      action={insights.openSleep}
      href="/sleep"
      isMain={isMain}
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
  body?: string;
  action: string;
  href: Href;
  isMain: boolean;
  children: ReactNode;
};

function NextStepCard(step: NextStepCardProps) {
  const { topic, title, body, action, href, isMain, children } = step;
  const router = useRouter();
  return (
    <Card>
      <Stack>
        <Stack gap={space.xs} style={{ alignItems: 'flex-start' }}>
          <Badge label={topic} />
          <Txt variant="h3" weight="bold">
            {title}
          </Txt>
          {body ? <Txt variant="bodySm">{body}</Txt> : null}
        </Stack>
        <Button
          variant={isMain ? 'primary' : 'secondary'}
          label={action}
          onPress={() => router.push(href)}
        />
        {children}
      </Stack>
    </Card>
  );
}

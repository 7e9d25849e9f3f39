import { useRouter } from 'expo-router';
import { EXERCISES, isReadyForGeneralUse } from '@/catalogue';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Badge, Button, Card, Row, Stack, StateView, space, Txt } from '@/ui';
import type { OpenSessions } from './use-open-sessions';
import { workoutFacts } from './workout-facts';
import { selectWorkoutJourney, type WorkoutJourney } from './workout-journey';

/** The workout to go to next: an unfinished one, or else the day's planned one. */
export function WorkoutJourneyCard({ sessions, loading, failed, reload }: OpenSessions) {
  const { plannedWorkoutId } = useApp();
  const { common, workoutJourney } = he;
  if (loading) return <StateView compact state="loading" title={workoutJourney.loading} />;
  if (failed) {
    return (
      <StateView
        state="error"
        title={workoutJourney.loadFailed}
        body={workoutJourney.loadFailedBody}
        actionLabel={common.retry}
        onAction={reload}
      />
    );
  }
  return <Journey journey={selectWorkoutJourney(sessions, plannedWorkoutId, EXERCISES)} />;
}

function wordsFor(journey: WorkoutJourney | null) {
  const { workoutJourney: texts } = he;
  switch (journey?.kind) {
    case 'continue':
      return {
        title: texts.continueTitle,
        status: journey.isPaused ? texts.paused : texts.inProgress,
        body: texts.continueBody,
        action: texts.continueAction,
      };
    case 'summary':
      return {
        title: texts.summaryTitle,
        status: texts.summaryStatus,
        body: texts.summaryBody,
        action: texts.summaryAction,
      };
    case 'daily':
      return { title: texts.dailyTitle, body: texts.dailyBody, action: texts.dailyAction };
    default:
      return { title: texts.emptyTitle, action: texts.browse };
  }
}

function Journey({ journey }: { journey: WorkoutJourney | null }) {
  const { workoutJourney } = he;
  const router = useRouter();
  const { title, status, body, action } = wordsFor(journey);
  return (
    <Card>
      <Stack gap={space.md}>
        <Row wrap justify="space-between">
          <Txt variant="bodySm" weight="medium" tone="info">
            {title}
          </Txt>
          {status ? <Badge label={status} /> : null}
        </Row>
        <Stack gap={space.xs}>
          <Txt variant="h2" weight="bold">
            {journey?.exercise.name ?? workoutJourney.emptyBody}
          </Txt>
          {journey ? <Progress journey={journey} /> : null}
          {body ? (
            <Txt variant="bodySm" tone="muted">
              {body}
            </Txt>
          ) : null}
        </Stack>
        <Button size="lg" label={action} onPress={() => router.push(journey?.href ?? '/workout')} />
        {journey && !isReadyForGeneralUse(journey.exercise) ? (
          <Txt variant="caption" tone="muted">
            {he.workoutLibrary.notReviewed}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

function Progress({ journey }: { journey: WorkoutJourney }) {
  const { duration, steps } = workoutFacts(journey.exercise);
  const step = journey.kind === 'continue' ? journey.currentStep : null;
  return (
    <>
      <Txt variant="bodySm">{[duration, steps].join(' · ')}</Txt>
      {step ? (
        <Txt weight="medium">
          {fill(he.workoutJourney.currentStep, {
            current: step.index + 1,
            total: journey.exercise.steps.length,
            title: step.title,
          })}
        </Txt>
      ) : null}
    </>
  );
}

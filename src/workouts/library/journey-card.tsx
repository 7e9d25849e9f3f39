import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { EXERCISES } from '@/catalogue';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useLastRemoval } from '@/screen/use-last-removal';
import { dropSession } from '@/store/workout-sessions';
import { Badge, Banner, Button, Card, Chip, Row, Stack, StateView, space, Txt } from '@/ui';
import type { JourneyReading } from './use-journey';
import { workoutFacts } from './workout-facts';
import { selectWorkoutJourney, type WorkoutJourney } from './workout-journey';

/** The workout that somebody left, or the one for today: the first thing to press. */
export function WorkoutJourneyCard({ sessions, done, loading, failed, reload }: JourneyReading) {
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
  const journey = selectWorkoutJourney(sessions, plannedWorkoutId, EXERCISES);
  return <Journey journey={journey} done={done} />;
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

type JourneyProps = { journey: WorkoutJourney | null; done: readonly string[] };

function Journey({ journey, done }: JourneyProps) {
  const { common, states, workoutJourney } = he;
  const router = useRouter();
  const { store, session } = useApp();
  const { remove, removed, undo, hasFailed } = useLastRemoval((id) =>
    dropSession(store, session.ownerId, id),
  );
  const { title, status, body, action } = wordsFor(journey);
  const isDone = journey?.kind === 'daily' && done.includes(journey.exercise.id);
  const others = EXERCISES.filter(({ id }) => done.includes(id) && id !== journey?.exercise.id);
  return (
    <Card>
      <Stack gap={space.md}>
        {others.length > 0 ? (
          <Txt variant="bodySm" weight="medium" tone="success">
            {fill(workoutJourney.doneToday, { title: others.map(({ name }) => name).join(', ') })}
          </Txt>
        ) : null}
        <Row wrap justify="space-between">
          <Txt variant="bodySm" weight="medium" tone="info">
            {title}
          </Txt>
          {status ? <Badge label={status} /> : null}
          {isDone ? <Badge tone="success" icon="✓" label={he.workoutStudio.completed} /> : null}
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
        <Button
          size="lg"
          variant={journey?.kind === 'daily' && done.length > 0 ? 'secondary' : 'primary'}
          label={action}
          onPress={() => router.push(journey?.href ?? '/workout')}
        />
        {journey && 'sessionId' in journey ? (
          <Button
            variant="ghost"
            label={workoutJourney.drop}
            onPress={() => remove(journey.sessionId, journey.exercise.name)}
          />
        ) : null}
        {removed ? (
          <Row justify="space-between">
            <Txt variant="bodySm" tone="muted" aria-live="polite" style={styles.dropped}>
              {fill(workoutJourney.dropped, { title: removed })}
            </Txt>
            <Chip label={common.undo} onPress={undo} />
          </Row>
        ) : null}
        {hasFailed ? <Banner tone="warning" title={states.errorTitle} /> : null}
        {journey && journey.exercise.reviewStatus !== 'reviewed' ? (
          <Txt variant="caption" tone="muted">
            {he.workoutLibrary.notReviewed}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

function Progress({ journey }: { journey: WorkoutJourney }) {
  const { duration, equipment, steps } = workoutFacts(journey.exercise);
  const step = journey.kind === 'continue' ? journey.currentStep : null;
  return (
    <>
      <Txt variant="bodySm">{[duration, steps, equipment].join(' · ')}</Txt>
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

const styles = StyleSheet.create({ dropped: { flex: 1 } });

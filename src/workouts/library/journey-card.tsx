import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { fill } from '@/i18n/fill';
import type { Strings } from '@/i18n/he';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { Badge, Button, Card, Row, Stack, StateView, space, Txt } from '@/ui';
import { EXERCISES } from '../catalogue';
import { useAccountReadyOwner } from '../use-account-ready-owner';
import { workoutFacts } from './workout-facts';
import {
  readWorkoutJourneySessions,
  selectWorkoutJourney,
  type WorkoutJourney,
} from './workout-journey';

/** The workout that somebody left, or the one for today: the first thing to press. */
export function WorkoutJourneyCard() {
  const ownerId = useAccountReadyOwner();
  return ownerId === null ? null : <JourneyOf ownerId={ownerId} />;
}

function JourneyOf({ ownerId }: { ownerId: string }) {
  const { plannedWorkoutId, store, strings, version } = useApp();
  const { common, workoutJourney } = strings;
  const { data, error, loading, reload } = useAsyncData(
    () => readWorkoutJourneySessions(store, ownerId),
    [],
    [version],
  );
  if (error && !loading) {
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
  return (
    <View>
      {/* Until it is known what was left, today's workout keeps the place without being seen. */}
      <View aria-hidden={loading} style={loading && styles.unseen}>
        <Journey journey={selectWorkoutJourney(data ?? [], plannedWorkoutId, EXERCISES)} />
      </View>
      {loading ? (
        <View style={styles.loading}>
          <StateView compact state="loading" title={workoutJourney.loading} />
        </View>
      ) : null}
    </View>
  );
}

function wordsFor(journey: WorkoutJourney | null, { workoutJourney: texts }: Strings) {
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
  const { strings } = useApp();
  const router = useRouter();
  const { title, status, body, action } = wordsFor(journey, strings);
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
            {journey?.exercise.name ?? strings.workoutJourney.emptyBody}
          </Txt>
          {journey ? <Progress journey={journey} /> : null}
          {body ? (
            <Txt variant="bodySm" tone="muted">
              {body}
            </Txt>
          ) : null}
        </Stack>
        <Button size="lg" label={action} onPress={() => router.push(journey?.href ?? '/workout')} />
        {journey && journey.exercise.reviewStatus !== 'reviewed' ? (
          <Txt variant="caption" tone="muted">
            {strings.workoutLibrary.notReviewed}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

function Progress({ journey }: { journey: WorkoutJourney }) {
  const { strings } = useApp();
  const { duration, equipment, steps } = workoutFacts(journey.exercise, strings);
  const step = journey.kind === 'continue' ? journey.currentStep : null;
  return (
    <>
      <Txt variant="bodySm">{[duration, steps, equipment].join(' · ')}</Txt>
      {step ? (
        <Txt weight="medium">
          {fill(strings.workoutJourney.currentStep, {
            current: step.index + 1,
            total: journey.exercise.steps.length,
            title: step.title,
          })}
        </Txt>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0, pointerEvents: 'none' },
  loading: { ...StyleSheet.absoluteFill, justifyContent: 'center' },
});

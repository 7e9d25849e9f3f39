import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Exercise, ExerciseStep } from '@/catalogue';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { prevStepInOrder } from '@/store/step-order';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Banner, Button, Card, Row, Screen, Stack, space, Txt } from '@/ui';
import type { WorkoutFeedback } from '../../engine/use-workout-feedback';
import type { WorkoutPreferences } from '../../engine/workout-preferences';
import type { StudioAppearance } from '../../studio-appearance';
import { ExerciseGuide } from '../guide/exercise-guide';
import { NextMovementPreview } from '../guide/next-movement';
import { exerciseGuide } from '../guide/step-guide';
import { ExerciseStepNavigator } from '../guide/step-navigator';
import { LegacyProgressBanner } from '../legacy-progress-banner';
import type { WorkoutSession } from '../session/use-workout-session';
import type { ViewRef } from '../view-ref';
import { WorkoutActionBar } from './action-bar';
import { AudioSettings } from './audio-settings';
import { CurrentStep } from './current-step';
import { StatusBlock } from './status-block';

type PlayerViewProps = {
  exercise: Exercise;
  step: ExerciseStep;
  progress: WorkoutProgress;
  order: readonly number[];
  preferences: WorkoutPreferences;
  session: WorkoutSession;
  feedback: WorkoutFeedback;
  appearance: StudioAppearance;
};

/** The view of a running or paused session, step by step. */
export function PlayerView(props: PlayerViewProps) {
  const { exercise, step, progress, order, preferences, session, feedback, appearance } = props;
  const page: ViewRef = useRef(null);
  const bar: ViewRef = useRef(null);
  const { common, workout, workoutContinuity, workoutStudio } = he;
  const { isBusy, hasFailed, isRunning, runTransition } = session;
  const isActive = progress.session.state === 'active';
  const guide = exerciseGuide(exercise, step.index, order);
  const previous = prevStepInOrder(order, step.index);
  const isLast = guide?.position === order.length - 1;

  const finishStep = (isAutomatic: boolean) =>
    runTransition({ kind: 'complete', stepIndex: step.index }, feedback.playCue, isAutomatic);
  const openSummary = () => runTransition({ kind: 'summary' });
  const goToStep = (position: number) => runTransition({ kind: 'navigate', position });
  if (!guide) return null;
  return (
    <View style={styles.fill}>
      <Screen>
        <View ref={page}>
          <SubScreenHeader
            title={exercise.name}
            subtitle={[workout.player.stepOf, guide.position + 1, common.of, guide.total].join(' ')}
          />
        </View>
        <Stack gap={space.lg} style={styles.page}>
          <StatusBlock progress={progress} order={order} />
          <LegacyProgressBanner progress={progress} />
          {isActive ? null : (
            <Banner isLive title={workoutStudio.pausedTitle} body={workoutStudio.pausedBody} />
          )}
          <CurrentStep
            key={step.index}
            {...{ page, bar }}
            {...{ exercise, guide, progress, preferences, isRunning, appearance }}
            isFirst={step.index === order[0]}
            onWorkDone={() => finishStep(true)}
          />
          <Row align="stretch">
            <Button
              variant="secondary"
              label={workout.player.previous}
              disabled={isBusy || previous === null}
              onPress={() => previous !== null && goToStep(previous)}
              style={styles.previous}
            />
            <Button
              variant="secondary"
              label={isLast ? workoutContinuity.skipLast : workoutStudio.skipStep}
              disabled={isBusy || !isActive}
              onPress={() => runTransition({ kind: 'skip', stepIndex: step.index })}
              style={styles.skip}
            />
          </Row>
          {step.cues?.length || step.easier ? (
            <Card>
              <ExerciseGuide guide={guide} presentation="details" />
            </Card>
          ) : null}
          <NextMovementPreview
            guide={guide}
            isWaiting={!step.seconds || !preferences.autoAdvance}
            appearance={appearance}
          />
          <AudioSettings feedback={feedback} active={isActive} />
          <Card>
            <Stack>
              <Txt variant="h3" weight="bold">
                {workoutStudio.stepProgress}
              </Txt>
              <ExerciseStepNavigator
                {...{ exercise, appearance, order }}
                selectedStepIndex={step.index}
                completedSteps={progress.completedStepIndexes}
                skippedSteps={progress.skippedStepIndexes}
                disabled={isBusy}
                onSelect={goToStep}
              />
            </Stack>
          </Card>
          <Button
            variant="secondary"
            label={workout.player.stop}
            disabled={isBusy}
            onPress={openSummary}
          />
          {hasFailed ? <Banner tone="danger" title={workoutStudio.saveSessionError} /> : null}
          <Banner tone="neutral" title={workout.player.summaryBody} />
        </Stack>
      </Screen>
      <WorkoutActionBar
        ref={bar}
        active={isActive}
        busy={isBusy}
        failed={hasFailed}
        finishLabel={isLast ? workoutStudio.finishLastStep : workoutStudio.finishStep}
        onPause={session.pauseWorkout}
        onResume={session.resumeWorkout}
        onFinish={() => finishStep(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Lets the whole picture fit without scrolling.
  page: { marginTop: -space.md },
  previous: { flex: 1, alignSelf: 'stretch' },
  skip: { flex: 2, alignSelf: 'stretch' },
});

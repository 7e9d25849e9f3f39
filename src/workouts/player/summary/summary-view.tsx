import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Exercise } from '@/catalogue';
import { formatClock, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import type { WorkoutProgress } from '@/store/workout-progress';
import { Banner, Button, Card, Row, Screen, Stack, space, Txt } from '@/ui';
import { LegacyProgressBanner } from '../legacy-progress-banner';
import type { WorkoutSession } from '../session/use-workout-session';
import type { WorkoutAnswers } from '../session/workout-persistence';
import { DifficultyCard, SharingCard } from './answers';
import { Checklist } from './checklist';

type SummaryViewProps = {
  exercise: Exercise;
  progress: WorkoutProgress;
  order: readonly number[];
  session: WorkoutSession;
};

const NO_ANSWERS: WorkoutAnswers = { difficulty: null, discomfortNote: '', isShared: false };

/** Confirms which steps were done, and asks for the difficulty, discomfort and sharing. */
export function SummaryView({ exercise, progress, order, session }: SummaryViewProps) {
  const { common, workout, workoutStudio } = he;
  const [answers, setAnswers] = useState(NO_ANSWERS);
  // The first letter of the note may arrive together with the press before it.
  const updateAnswers = (change: Partial<WorkoutAnswers>) =>
    setAnswers((current) => ({ ...current, ...change }));
  const toggleStepDone = (stepIndex: number, completed: boolean) =>
    session.runTransition({ kind: 'set-step', stepIndex, completed });
  const { isBusy, hasFailed, isFinishing, finishFailure } = session;
  return (
    <Screen>
      <SubScreenHeader title={workout.player.summaryTitle} />
      <Stack gap={space.lg}>
        <LegacyProgressBanner progress={progress} />
        <Recap activeMs={progress.session.accumulatedMs} />
        <Txt tone="muted">{workout.player.summaryBody}</Txt>
        <Checklist
          {...{ exercise, progress, order }}
          disabled={isBusy || isFinishing}
          onToggle={toggleStepDone}
        />
        <DifficultyCard answers={answers} onChange={updateAnswers} />
        <SharingCard answers={answers} onChange={updateAnswers} />
        {hasFailed ? <Banner tone="danger" title={workoutStudio.saveSessionError} /> : null}
        {finishFailure ? (
          <Banner
            tone="danger"
            title={workout.player.saveFailedTitle}
            body={`${workout.player.saveFailedBody} ${finishFailure.message}`}
          />
        ) : null}
        <Button
          size="lg"
          label={finishFailure ? common.retry : workout.player.finish}
          loading={isFinishing}
          disabled={isBusy}
          onPress={() => session.finishWorkout(answers)}
        />
      </Stack>
    </Screen>
  );
}

function Recap({ activeMs }: { activeMs: number }) {
  const { workoutStudio } = he;
  return (
    <Card>
      <Stack gap={space.sm}>
        <Txt variant="h2" weight="bold">
          {workoutStudio.recapTitle}
        </Txt>
        <Txt variant="bodySm" tone="muted">
          {workoutStudio.recapBody}
        </Txt>
        <Row align="baseline">
          <Txt variant="mega" weight="black" style={styles.figure}>
            {ltr(formatClock(Math.floor(activeMs / 1000)))}
          </Txt>
          <Txt variant="caption" tone="muted">
            {workoutStudio.activeTime}
          </Txt>
        </Row>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  figure: { fontVariant: ['tabular-nums'] },
});

import { useEffect } from 'react';
import type { Exercise } from '@/catalogue';
import { keepAwake } from '@/platform/keep-awake';
import type { WorkoutProgress } from '@/store/workout-progress';
import { useWorkoutFeedback } from '../engine/use-workout-feedback';
import { useWorkoutSetup } from '../engine/use-workout-setup';
import { useStudioAppearance } from '../use-studio-appearance';
import { DoneView } from './done-view';
import { IntroView } from './intro/intro-view';
import { PlayerView } from './running/player-view';
import { useWorkoutSession } from './session/use-workout-session';
import { SummaryView } from './summary/summary-view';

type WorkoutProps = { exercise: Exercise; restored: WorkoutProgress | null };

/** One of the player's four views, by the state of the session: intro, player, summary, done. */
export function Workout({ exercise, restored }: WorkoutProps) {
  const setup = useWorkoutSetup(exercise);
  const { order, preferences } = setup;
  const session = useWorkoutSession({ workoutId: exercise.id, order, restored });
  const { progress, isRunning } = session;
  const step = exercise.steps[progress?.session.currentStepIndex ?? 0];
  const text = step ? `${step.title}. ${step.instruction}` : '';
  const feedback = useWorkoutFeedback(isRunning, text);
  const appearance = useStudioAppearance();

  const isAwake = isRunning && preferences.keepAwake;
  useEffect(() => (isAwake ? keepAwake.hold('ovra-workout-player') : undefined), [isAwake]);

  const shared = { exercise, session, feedback, appearance };
  if (!progress || !step) return <IntroView {...shared} setup={setup} />;
  const opened = { ...shared, progress, order };
  switch (progress.session.state) {
    case 'awaiting-summary':
      return <SummaryView {...opened} />;
    case 'completed':
      return <DoneView {...opened} />;
    default:
      return <PlayerView {...opened} step={step} preferences={preferences} />;
  }
}

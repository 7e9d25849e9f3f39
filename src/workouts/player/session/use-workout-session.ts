import { dequal } from 'dequal';
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appState } from '@/platform/app-state';
import { logFailure } from '@/platform/log-failure';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import {
  type WorkoutProgress,
  WorkoutProgressCancelled,
  withWorkoutProgress,
} from '@/store/workout-progress';
import { transitionWorkoutProgress, type WorkoutProgressEvent } from '@/store/workout-transitions';
import { useDelayedFlag } from '@/ui';
import { finishWorkout, startWorkout, type WorkoutAnswers } from './workout-persistence';

type WorkoutSessionParams = {
  workoutId: string;
  /** Indexes of the steps to do, in their order. */
  order: readonly number[];
  /** The open session found in the record; null before the workout begins. */
  restored: WorkoutProgress | null;
};

/**
 * The session of a played workout. Every change is stored before the screen shows it, and losing
 * the focus pauses the session, so it can be left at any time and resumed later.
 */
export function useWorkoutSession({ workoutId, order, restored }: WorkoutSessionParams) {
  const { store, session, signal, today, timeZone, plannedWorkoutId } = useApp();
  const { ownerId } = session;
  const isCurrent = () => !signal.aborted;
  const isFocused = useIsFocused();
  const [progress, setProgress] = useState(restored);
  const [hasFailed, setHasFailed] = useState(false);
  /** `progress` as last stored: also current before the next render, and after unmounting. */
  const latest = useRef(restored);
  /** When the screen lost its focus; null while it is focused. */
  const blurredAt = useRef<number | null>(null);

  function applyProgress(next: WorkoutProgress) {
    if (dequal(latest.current, next)) return;
    latest.current = next;
    setProgress(next);
  }

  /**
   * Clears an earlier failure at once, or only on success if `isAutomatic`: such an action is repeated
   * twice a second until it succeeds, so the message would flicker.
   */
  async function applyResult(work: () => Promise<WorkoutProgress>, isAutomatic = false) {
    if (!isAutomatic) setHasFailed(false);
    try {
      const next = await work();
      setHasFailed(false);
      applyProgress(next);
    } catch (reason) {
      if (reason instanceof WorkoutProgressCancelled) return;
      setHasFailed(true);
      logFailure('saving the workout')(reason);
    }
  }
  const acting = useAction(applyResult);
  // An action of its own, since a pause must not be refused while another change is being written.
  const pausing = useAction(applyResult);
  const isPausing = pausing.running !== null;

  const storeEvent = (
    { session }: WorkoutProgress,
    event: WorkoutProgressEvent,
    isWanted?: () => boolean,
  ) => transitionWorkoutProgress(store, ownerId, session.id, event, isWanted, order);

  /** `onStepDone` is called if the event completes a step that was not completed before. */
  function runTransition(
    event: WorkoutProgressEvent,
    onStepDone?: () => void,
    isAutomatic?: boolean,
  ) {
    const before = latest.current;
    if (!before || isPausing) return;
    void acting.run(async () => {
      const next = await storeEvent(before, event, isCurrent);
      if (next.completedStepIndexes.length > before.completedStepIndexes.length) onStepDone?.();
      return next;
    }, isAutomatic);
  }

  function pauseWorkout() {
    const current = latest.current;
    if (current) void pausing.run(() => storeEvent(current, { kind: 'pause' }, isCurrent));
  }

  const day = { date: today, planned: plannedWorkoutId === workoutId };
  const resumeWorkout = () => runTransition({ kind: 'resume', day });

  const beginWorkout = () =>
    acting.run(async () => {
      const workout = { ownerId, workoutId, ...day, stepOrder: order };
      const started = await startWorkout(store, workout, isCurrent);
      const at = blurredAt.current;
      return at === null ? started : storeEvent(started, { kind: 'pause', at });
    });

  const finishing = useAction(async (answers: WorkoutAnswers) => {
    setHasFailed(false);
    const sessionId = latest.current?.session.id ?? '';
    const finished = { ...answers, ownerId, sessionId, timezone: timeZone };
    applyProgress(await finishWorkout(store, finished, isCurrent));
  });

  const handleFocus = useEffectEvent(() => {
    const id = latest.current?.session.id;
    // Another screen may have changed the session.
    if (blurredAt.current !== null && id) {
      void applyResult(() =>
        withWorkoutProgress(store, ownerId, id, async (read) => read, isCurrent),
      );
    }
    blurredAt.current = null;
  });
  const handleBlur = useEffectEvent(() => {
    blurredAt.current = Date.now();
    const current = latest.current;
    // A paused session too, since a resume may still be on its way to the record.
    if (current?.session.state === 'active' || current?.session.state === 'paused') {
      void applyResult(() => storeEvent(current, { kind: 'pause' }));
    }
  });
  useEffect(() => {
    if (!isFocused) return;
    handleFocus();
    return () => handleBlur();
  }, [isFocused]);

  const isActive = isFocused && progress?.session.state === 'active';
  const pauseInBackground = useEffectEvent(() => {
    if (appState.current() === 'background') pauseWorkout();
  });
  useEffect(() => {
    if (!isActive) return;
    // The application may have gone to the background while the session was being stored.
    pauseInBackground();
    return appState.subscribe(pauseInBackground);
  }, [isActive]);

  return {
    progress,
    /** True while the session's time runs. */
    isRunning: isActive && !isPausing,
    isBusy: useDelayedFlag(acting.running !== null || isPausing),
    /** True if the last change could not be stored; `progress` still matches the record. */
    hasFailed,
    beginWorkout,
    pauseWorkout,
    resumeWorkout,
    runTransition,
    finishWorkout: finishing.run,
    isFinishing: finishing.running !== null,
    finishFailure: finishing.failure,
  };
}

export type WorkoutSession = ReturnType<typeof useWorkoutSession>;

import { dequal } from 'dequal';
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appState } from '@/platform/app-state';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { type WorkoutProgress, withWorkoutProgress } from '@/store/workout-progress';
import { transitionWorkoutProgress, type WorkoutProgressEvent } from '@/store/workout-transitions';
import { useDelayedFlag } from '@/ui';
import { finishWorkout, startWorkout, type WorkoutAnswers } from './keep-workout';
import { workoutTime } from './workout-time';

type Played = {
  workoutId: string;
  /** The steps that are done, in their order. */
  order: readonly number[];
  /** Where the person left it; null before it is begun. */
  found: WorkoutProgress | null;
};

/**
 * One workout as it is played. Every change is in the record before the screen shows it, so it can
 * be left at any moment: whoever comes back finds it paused, and goes on when they like.
 */
export function useWorkoutSession({ workoutId, order, found }: Played) {
  const { store, session, isOpen, today, plannedWorkoutId } = useApp();
  const { ownerId } = session;
  const isSeen = useIsFocused();
  const [progress, setProgress] = useState(found);
  const [hasFailed, setHasFailed] = useState(false);
  /** The same as `progress`, but known before it is drawn, and when nothing is drawn any more. */
  const known = useRef(found);
  /** When the person went away; null while they are here. */
  const leftAt = useRef<number | null>(null);

  async function follow(work: () => Promise<WorkoutProgress>) {
    try {
      const next = await work();
      setHasFailed(false);
      if (dequal(known.current, next)) return;
      known.current = next;
      // Its time passes evenly from here on.
      workoutTime(next.session);
      setProgress(next);
    } catch {
      setHasFailed(true);
    }
  }
  const acting = useAction(follow);
  // A pause does not wait for what is still being written; in the record it comes after that.
  const pausing = useAction(follow);
  const isPausing = pausing.running !== null;

  function change(
    { session }: WorkoutProgress,
    event: WorkoutProgressEvent,
    isCurrent?: () => boolean,
  ) {
    const timed = { at: workoutTime(session), ...event };
    return transitionWorkoutProgress(store, ownerId, session.id, timed, isCurrent, order);
  }

  /** `onStepDone` is told when a step is done that was not done before. */
  function send(event: WorkoutProgressEvent, onStepDone?: () => void) {
    const before = known.current;
    if (!before || isPausing) return;
    void acting.run(async () => {
      const next = await change(before, event, isOpen);
      if (next.completedStepIndexes.length > before.completedStepIndexes.length) onStepDone?.();
      return next;
    });
  }

  function pause() {
    const playing = known.current;
    if (playing) void pausing.run(() => change(playing, { kind: 'pause' }, isOpen));
  }

  const begin = () =>
    acting.run(async () => {
      const planned = plannedWorkoutId === workoutId;
      const workout = { ownerId, workoutId, date: today, planned, stepOrder: order };
      const begun = await startWorkout(store, workout, isOpen);
      const at = leftAt.current;
      return at === null ? begun : change(begun, { kind: 'pause', at });
    });

  const finishing = useAction(async (answers: WorkoutAnswers) => {
    const sessionId = known.current?.session.id ?? '';
    const finished = { ...answers, ownerId, sessionId };
    const next = await finishWorkout(store, finished, isOpen);
    await follow(async () => next);
  });

  const arrive = useEffectEvent(() => {
    const id = known.current?.session.id;
    // Another screen may have changed it.
    if (leftAt.current !== null && id) {
      void follow(() => withWorkoutProgress(store, ownerId, id, async (read) => read, isOpen));
    }
    leftAt.current = null;
  });
  const leave = useEffectEvent(() => {
    leftAt.current = Date.now();
    const left = known.current;
    // One that is paused may be about to go on.
    if (left?.session.state === 'active' || left?.session.state === 'paused') {
      void follow(() => change(left, { kind: 'pause' }));
    }
  });
  useEffect(() => {
    if (!isSeen) return;
    arrive();
    return () => leave();
  }, [isSeen]);

  const isActive = isSeen && progress?.session.state === 'active';
  const pauseOutside = useEffectEvent(() => {
    if (appState.current() === 'background') pause();
  });
  useEffect(() => {
    if (!isActive) return;
    // The person may have gone while it began.
    pauseOutside();
    return appState.subscribe(pauseOutside);
  }, [isActive]);

  return {
    progress,
    /** Somebody is being led through it now. */
    isRunning: isActive && !isPausing,
    isBusy: useDelayedFlag(acting.running !== null || isPausing),
    /** The last change could not be kept; what is shown is what is in the record. */
    hasFailed,
    begin,
    pause,
    send,
    finish: finishing.run,
    isFinishing: finishing.running !== null,
    finishFailure: finishing.failure,
  };
}

export type WorkoutSession = ReturnType<typeof useWorkoutSession>;

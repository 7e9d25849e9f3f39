import { expect, test } from 'vitest';
import { workoutElapsedAt } from '@/store/workout-progress';
import { clockReady, IDLE_CLOCK, openClock, passedPhase, secondsLeft } from './phase-clock';
import { normalizePreferences, type WorkoutPreferences } from './workout-preferences';

const TICK_MS = 500;
const timed = (seconds: number) => ({ seconds });
const counted = { seconds: null };

type Played = {
  steps: { seconds: number | null; perSide?: true }[];
  preferences?: Partial<WorkoutPreferences>;
  /** What the person does, by the second of the kitchen clock at which they do it. */
  does?: Record<number, 'pause' | 'resume' | 'finish'>;
};

/** Plays a workout as its screen does, and tells the second of the kitchen clock of each change. */
function play({ steps, preferences: chosen, does = {} }: Played): string[] {
  const preferences = normalizePreferences({ ...chosen });
  const told: string[] = [];
  let session = { state: 'active', accumulatedMs: 0, lastResumedAt: new Date(0).toISOString() };
  let index = 0;
  let clock = IDLE_CLOCK;

  for (let now = 0; now <= 1_000_000; now += TICK_MS) {
    const activeMs = workoutElapsedAt(session, now);
    const act = does[now / 1000];
    if (act === 'pause') session = { ...session, state: 'paused', accumulatedMs: activeMs };
    if (act === 'resume') {
      session = { ...session, state: 'active', lastResumedAt: new Date(now).toISOString() };
    }
    const before = clock;
    const step = steps[index];
    const isRunning = session.state === 'active' && clockReady(clock, `s:${index}`);
    const passed = step && isRunning ? passedPhase(clock, step, preferences, activeMs) : null;
    if (act === 'finish' || passed === 'complete') index += 1;
    else if (passed) clock = passed;

    if (index === steps.length) return [...told, `${now / 1000} over`];
    if (!clockReady(clock, `s:${index}`)) {
      clock = openClock(`s:${index}`, preferences, index === 0, activeMs);
    }
    if (clock !== before) told.push(`${now / 1000} ${clock.phase}`);
  }
  return told;
}

test.each<Played & { when: string; told: string[] }>([
  {
    when: 'a step of repetitions stands between two timed ones',
    steps: [timed(45), counted, timed(30)],
    does: { 90: 'finish' },
    told: [
      ...['0 countdown', '3 work'],
      ...['48 rest', '63 countdown', '66 work'],
      ...['90 rest', '105 countdown', '108 work', '138 over'],
    ],
  },
  {
    when: 'there is neither rest nor countdown',
    steps: [timed(10), timed(35)],
    preferences: { restSeconds: 0, countdownSeconds: 0 },
    told: ['0 work', '10 work', '45 over'],
  },
  {
    when: 'only the rest is left out',
    steps: [timed(10), timed(10)],
    preferences: { restSeconds: 0 },
    told: ['0 countdown', '3 work', '13 countdown', '16 work', '26 over'],
  },
  {
    when: 'a step is done for each side, which takes no longer',
    steps: [{ ...timed(30), perSide: true }],
    told: ['0 countdown', '3 work', '33 over'],
  },
  {
    when: 'the person ends the steps, not the clock',
    steps: [timed(10), timed(10)],
    preferences: { autoAdvance: false },
    does: { 60: 'finish' },
    told: ['0 countdown', '3 work', '60 rest', '75 countdown', '78 work'],
  },
  {
    when: 'somebody is at the door for ten minutes of a rest',
    steps: [timed(10), timed(10)],
    does: { 20: 'pause', 620: 'resume' },
    told: ['0 countdown', '3 work', '13 rest', '628 countdown', '631 work', '641 over'],
  },
])('the phases when $when', ({ told, ...played }) => {
  expect(play(played)).toEqual(told);
});

test.each([
  { elapsedMs: 0, left: 45 },
  { elapsedMs: 44_100, left: 1 },
  { elapsedMs: 45_000, left: 0 },
  { elapsedMs: 60_000, left: 0 },
])('$left of 45 seconds are left after $elapsedMs ms', ({ elapsedMs, left }) => {
  expect(secondsLeft(45, elapsedMs)).toBe(left);
});

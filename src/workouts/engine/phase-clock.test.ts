import { expect, test } from 'vitest';
import { workoutElapsedAt } from '@/store/workout-progress';
import { clockReady, IDLE_CLOCK, openClock, passedPhase, secondsLeft } from './phase-clock';
import { normalizePreferences, type WorkoutPreferences } from './workout-preferences';

const TICK_MS = 500;
const timed = (seconds: number) => ({ seconds });
const untimed = { seconds: null };

type Workout = {
  steps: { seconds: number | null; perSide?: true }[];
  preferences?: Partial<WorkoutPreferences>;
  /** Button presses by the second since the start. */
  presses?: Record<number, 'pause' | 'resume' | 'finish'>;
};

/** Plays a workout as the player does, and lists its phases with the second at which they begin. */
function play({ steps, preferences: stored, presses = {} }: Workout): string[] {
  const preferences = normalizePreferences({ ...stored });
  const phases: string[] = [];
  let session = { state: 'active', accumulatedMs: 0, lastResumedAt: new Date(0).toISOString() };
  let index = 0;
  let clock = IDLE_CLOCK;

  for (let now = 0; now <= 1_000_000; now += TICK_MS) {
    const activeMs = workoutElapsedAt(session, now);
    const press = presses[now / 1000];
    if (press === 'pause') session = { ...session, state: 'paused', accumulatedMs: activeMs };
    if (press === 'resume') {
      session = { ...session, state: 'active', lastResumedAt: new Date(now).toISOString() };
    }
    const before = clock;
    const step = steps[index];
    const isRunning = session.state === 'active' && clockReady(clock, `s:${index}`);
    const passed = step && isRunning ? passedPhase(clock, step, preferences, activeMs) : null;
    if (press === 'finish' || passed === 'complete') index += 1;
    else if (passed) clock = passed;

    if (index === steps.length) return [...phases, `${now / 1000} over`];
    if (!clockReady(clock, `s:${index}`)) {
      clock = openClock(`s:${index}`, preferences, index === 0, activeMs);
    }
    if (clock !== before) phases.push(`${now / 1000} ${clock.phase}`);
  }
  return phases;
}

test.each<Workout & { when: string; phases: string[] }>([
  {
    when: 'an untimed step waits for the finish button between two timed ones',
    steps: [timed(45), untimed, timed(30)],
    presses: { 90: 'finish' },
    phases: [
      ...['0 countdown', '3 work'],
      ...['48 rest', '63 countdown', '66 work'],
      ...['90 rest', '105 countdown', '108 work', '138 over'],
    ],
  },
  {
    when: 'rest and countdown are off',
    steps: [timed(10), timed(35)],
    preferences: { restSeconds: 0, countdownSeconds: 0 },
    phases: ['0 work', '10 work', '45 over'],
  },
  {
    when: 'only the rest is off',
    steps: [timed(10), timed(10)],
    preferences: { restSeconds: 0 },
    phases: ['0 countdown', '3 work', '13 countdown', '16 work', '26 over'],
  },
  {
    when: 'a step per side runs its time once',
    steps: [{ ...timed(30), perSide: true }],
    phases: ['0 countdown', '3 work', '33 over'],
  },
  {
    when: 'timed steps wait for the finish button without automatic advance',
    steps: [timed(10), timed(10)],
    preferences: { autoAdvance: false },
    presses: { 60: 'finish' },
    phases: ['0 countdown', '3 work', '60 rest', '75 countdown', '78 work'],
  },
  {
    when: 'a rest is paused for ten minutes',
    steps: [timed(10), timed(10)],
    presses: { 20: 'pause', 620: 'resume' },
    phases: ['0 countdown', '3 work', '13 rest', '628 countdown', '631 work', '641 over'],
  },
])('the phases when $when', ({ phases, ...workout }) => {
  expect(play(workout)).toEqual(phases);
});

test.each([
  { elapsedMs: 0, left: 45 },
  { elapsedMs: 44_100, left: 1 },
  { elapsedMs: 45_000, left: 0 },
  { elapsedMs: 60_000, left: 0 },
])('$left of 45 seconds are left after $elapsedMs ms', ({ elapsedMs, left }) => {
  expect(secondsLeft(45, elapsedMs)).toBe(left);
});

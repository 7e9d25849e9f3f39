import { expect, test } from 'vitest';
import { EXERCISES, type Exercise, getExercise, plannedUnits } from '.';

/** Stored sessions and plans refer to these ids and step indexes. New workouts may be left out. */
const SHIPPED = `
chair-wakeup 45s 8x 4x/ 6x/ 30s
chair-legs 10x/ 12x 60s 6x 45s
chair-core 45s 10x 6x/ 8x/
chair-evening 120s 60s 3x/ 90s
taichi-open-close 45s 8x 8x 90s
taichi-cloud-hands 45s 6x/ 120s 45s
taichi-balance-seated 60s 10x 90s
taichi-breath-flow 8x 8x 120s
band-row-seated 30s 10x 10x 45s
band-press 30s 10x 8x/
band-legs 30s 12x 8x
band-posture 30s 10x 6x 45s
conditioning-burpees 45s 50s 50s 45s 35s
chair-shoulder-release 8x 10x 5x/ 40s 45s
chair-shoulder-open 60s 8x 10x 6x
chair-shoulder-raises 8x/ 10x 12x 6x 40s
chair-shoulder-press 8x 10x 10x 8x 6x
chair-shoulder-reach 6x/ 5x/ 5x/ 45s
chair-core-anchor 40s 10x 8x 8x
chair-spine-rotation 30s 6x/ 6x/ 5x/
chair-side-support 30s 6x/ 6x/ 6x/
chair-core-arm-stability 8x 8x/ 10x 8x 40s
chair-core-knee-drive 30s 10x/ 8x/ 6x/ 40s
chair-march-seated 40s 10x/ 60s 6x/ 45s
chair-knee-extension 8x/ 10x/ 8x/ 5x/ 40s
chair-ankle-calf 12x/ 8x/ 6x/ 8x/ 30s
chair-hip-opener 10x 8x/ 8x/ 6x/ 40s
chair-leg-release 60s 30s/ 20s/ 30s 60s
chair-neck-release 45s 6x 5x/ 8x
chair-upper-back-open 45s 10x 10x 8x
chair-twist-side 30s 6x/ 5x/ 8x
taichi-neck-flow 60s 6x 5x/ 6x/
band-neck-support 10x 10x 8x 4x/
band-curl-press 30s 10x 6x/ 8x 40s
band-row-anchored 30s 10x 8x 40s 30s
band-pull-apart 30s 8x 8x 6x/ 40s
band-twist-pull 30s 20s 6x/ 40s 30s
band-shoulder-rotate 30s 10x 8x 30s 40s
band-knee-extend 40s 10x/ 6x/ 8x/ 45s
band-hip-march 30s 10x/ 6x/ 60s 45s
band-ankle-press 30s 12x/ 6x/ 45s
band-seated-hinge 30s 8x 6x 40s 40s
band-hip-open-side 30s 10x/ 6x/ 40s 45s
taichi-spiral-turn 45s 6x/ 8x/ 90s 6x 60s
taichi-push-draw 40s 8x 8x 90s 45s
taichi-shoulder-wave 40s 8x 60s 6x 6x
taichi-moon-arc 40s 8x/ 6x/ 90s 45s
taichi-step-flow 40s 10x/ 8x/ 90s 45s
chair-evening-breath 60s 8x 8x 60s
chair-evening-neck 30s 8x 4x/ 8x 40s
chair-evening-spine 40s 4x/ 4x/ 6x 40s
chair-evening-legs 30s 6x/ 60s 40s
chair-evening-arms 30s 10x 8x 10x 30s
`
  .trim()
  .split('\n');

/** "30s" is 30 seconds, "8x" 8 repetitions, and "/" means per side. */
function summarize({ id, steps }: Exercise): string {
  const targets = steps.map(
    ({ seconds, reps, perSide }) => (seconds ? `${seconds}s` : `${reps}x`) + (perSide ? '/' : ''),
  );
  return [id, ...targets].join(' ');
}

test('keeps the order, ids and steps of shipped workouts', () => {
  const ids = SHIPPED.map((workout) => workout.split(' ')[0]);
  expect(EXERCISES.filter(({ id }) => ids.includes(id)).map(summarize)).toEqual(SHIPPED);
});

test('has unique ids, and steps with either a time or repetitions', () => {
  expect(new Set(EXERCISES.map(({ id }) => id)).size).toBe(EXERCISES.length);
  for (const { id, steps } of EXERCISES) {
    const invalid = steps.filter(({ seconds, reps }) => (seconds === null) === (reps === null));
    expect(invalid, id).toEqual([]);
  }
});

test('names the emergency number in the warning signs of strenuous workouts', () => {
  const strenuous = EXERCISES.filter(({ intensity }) => intensity !== 'light');
  expect(strenuous.filter(({ stopIf }) => !stopIf.some((sign) => sign.includes('101')))).toEqual(
    [],
  );
});

test('ends sentences with a full stop, and labels without', () => {
  const sentences = EXERCISES.flatMap((exercise) => [
    exercise.summary,
    exercise.startPosition,
    ...exercise.adaptations,
    ...exercise.stopIf,
    ...exercise.steps.map((step) => step.instruction),
    ...exercise.steps.flatMap((step) => step.easier ?? []),
  ]);
  const labels = EXERCISES.flatMap((exercise) => [
    exercise.name,
    ...exercise.steps.flatMap((step) => [step.title, ...(step.cues ?? [])]),
  ]);
  expect(sentences.filter((text) => !/^[^ ].{7,}\.$/.test(text))).toEqual([]);
  expect(labels.filter((text) => !/^[^ ].+[^ .]$/.test(text))).toEqual([]);
});

test('finds a workout by its exact id only', () => {
  expect(getExercise('chair-wakeup')).toBe(EXERCISES[0]);
  for (const id of ['Chair-wakeup', ' chair-wakeup', '']) expect(getExercise(id)).toBeUndefined();
});

test('combines the conditioning workout from dictionary texts and durations', () => {
  const burpees = getExercise('conditioning-burpees');
  expect(burpees?.steps.map((step) => step.seconds)).toEqual([45, 50, 50, 45, 35]);
  expect(burpees && plannedUnits(burpees)).toBe(5);
});

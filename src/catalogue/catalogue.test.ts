import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { EXERCISES, getExercise, plannedUnits } from '.';

/** What saved sessions, plans and everybody's daily workout rest on: ids, order, step targets. */
function contract(): string {
  return EXERCISES.map((exercise) => {
    const steps = exercise.steps.map(
      (step) => `${step.seconds ?? ''}:${step.reps ?? ''}:${step.perSide ? 2 : 1}`,
    );
    return [exercise.id, ...steps].join(' ');
  }).join('\n');
}

const idPrefix = {
  chair: 'chair-',
  seatedTaiChi: 'taichi-',
  bands: 'band-',
  conditioning: 'conditioning-',
};

const allSteps = EXERCISES.flatMap((exercise) => exercise.steps);

test('shipped workouts keep their order, ids and steps', () => {
  expect(createHash('sha256').update(contract()).digest('hex')).toBe(
    '2a24012cc70ba4e5e90afafe641fd014a620e9583f177b162f6cecd47b73a556',
  );
});

test('the library is whole', () => {
  expect(EXERCISES).toHaveLength(53);
  expect(new Set(EXERCISES.map((exercise) => exercise.id)).size).toBe(53);
  expect(allSteps).toHaveLength(239);
  expect(allSteps.filter((step) => step.seconds !== null)).toHaveLength(105);
  expect(allSteps.filter((step) => step.perSide)).toHaveLength(66);
  expect(allSteps.filter((step) => step.easier)).toHaveLength(18);
  expect(allSteps.filter((step) => step.cues)).toHaveLength(205);
});

test('every workout can be shown and played', () => {
  for (const exercise of EXERCISES) {
    const { id, category, steps } = exercise;
    expect(id.startsWith(idPrefix[category]), id).toBe(true);
    expect(exercise.durationMinutes, id).toBeLessThanOrEqual(10);
    expect(exercise.requiresEquipmentConfirmation, id).toBe(
      exercise.equipment.includes('resistanceBand'),
    );
    expect(
      steps.map((step) => step.index),
      id,
    ).toEqual([...steps.keys()]);
    expect(
      steps.filter((step) => (step.seconds === null) === (step.reps === null)),
      id,
    ).toEqual([]);
  }
});

test('sentences end with a stop, labels do not', () => {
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

test('a workout is found by its exact id only', () => {
  expect(getExercise('chair-wakeup')).toBe(EXERCISES[0]);
  for (const id of ['Chair-wakeup', ' chair-wakeup', '']) expect(getExercise(id)).toBeUndefined();
});

test('the conditioning workout has its dictionary texts and its own times', () => {
  const burpees = getExercise('conditioning-burpees');
  expect(burpees?.steps.map((step) => step.seconds)).toEqual([45, 50, 50, 45, 35]);
  expect(burpees && plannedUnits(burpees)).toBe(5);
});

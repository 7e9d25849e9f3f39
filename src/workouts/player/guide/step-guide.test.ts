import { expect, test } from 'vitest';
import type { ExerciseStep } from '@/catalogue';
import { exerciseGuide, instructionParagraphs, stepTargets, targetText } from './step-guide';

const step = (index: number, change: Partial<ExerciseStep> = {}): ExerciseStep => ({
  index,
  title: `step ${index}`,
  instruction: 'Sit. Breathe.',
  seconds: null,
  reps: null,
  ...change,
});

test.each([
  { text: '  A. B! C? D ', sentences: ['A.', 'B!', 'C?', 'D'] },
  { text: 'Lift 2.5 cm.', sentences: ['Lift 2.5 cm.'] },
  { text: ' ', sentences: [] },
])('splits "$text" into $sentences', ({ text, sentences }) => {
  expect(instructionParagraphs(text)).toEqual(sentences);
});

test.each([
  { targets: { seconds: 45, reps: 8 }, text: '45 שניות · 8 חזרות' },
  { targets: { seconds: 0, reps: 6, perSide: true }, text: '6 חזרות לכל צד' },
  { targets: { reps: 1 }, text: 'חזרה אחת' },
  { targets: {}, text: '' },
] as const)('formats the targets $targets as "$text"', ({ targets, text }) => {
  expect(targetText(stepTargets(step(0, targets)))).toBe(text);
});

test.each([
  { index: 0, order: [2, 0, 1], position: 1, total: 3, next: 1 },
  { index: 1, order: [2, 0, 1], position: 2, total: 3, next: undefined },
  { index: 0, order: [2, 1], position: 0, total: 2, next: undefined },
  { index: 1, order: undefined, position: 1, total: 3, next: 2 },
])('in the order $order, step $index is followed by $next', (row) => {
  const { index, order, next, ...expected } = row;
  const guide = exerciseGuide({ id: 'w', steps: [step(0), step(1), step(2)] }, index, order);
  expect(guide).toMatchObject({ ...expected, mediaKey: `w#${index}` });
  expect(guide?.next?.step.index).toBe(next);
});

test('gives no guide for an unknown step', () => {
  expect(exerciseGuide({ id: 'w', steps: [step(0)] }, 1)).toBeNull();
});

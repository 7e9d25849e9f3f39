import { expect, test } from 'vitest';
import type { ExerciseStep } from '@/catalogue';
import { exerciseGuide, instructionParagraphs, stepTargets, targetText } from './step-guide';

const step = (index: number, given: Partial<ExerciseStep> = {}): ExerciseStep => ({
  index,
  title: `step ${index}`,
  instruction: 'Sit. Breathe.',
  seconds: null,
  reps: null,
  ...given,
});

test.each([
  { text: '  A. B! C? D ', sentences: ['A.', 'B!', 'C?', 'D'] },
  { text: 'Lift 2.5 cm.', sentences: ['Lift 2.5 cm.'] },
  { text: ' ', sentences: [] },
])('"$text" is told in $sentences.length sentences', ({ text, sentences }) => {
  expect(instructionParagraphs(text)).toEqual(sentences);
});

test.each([
  { given: { seconds: 45, reps: 8 }, text: '45 שניות · 8 חזרות' },
  { given: { seconds: 0, reps: 6, perSide: true }, text: '6 חזרות לכל צד' },
  { given: { reps: 1 }, text: 'חזרה אחת' },
  { given: {}, text: '' },
] as const)('$given is told as "$text"', ({ given, text }) => {
  expect(targetText(stepTargets(step(0, given)))).toBe(text);
});

test.each([
  { of: 0, order: [2, 0, 1], position: 1, total: 3, next: 1 },
  { of: 1, order: [2, 0, 1], position: 2, total: 3, next: undefined },
  { of: 0, order: [2, 1], position: 0, total: 2, next: undefined },
  { of: 1, order: undefined, position: 1, total: 3, next: 2 },
])('in the order $order, step $of is followed by $next', ({ of, order, next, ...place }) => {
  const guide = exerciseGuide({ id: 'w', steps: [step(0), step(1), step(2)] }, of, order);
  expect(guide).toMatchObject({ ...place, mediaKey: `w#${of}` });
  expect(guide?.next?.step.index).toBe(next);
});

test('a step that the workout does not have has no guide', () => {
  expect(exerciseGuide({ id: 'w', steps: [step(0)] }, 1)).toBeNull();
});

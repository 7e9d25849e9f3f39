import type { Exercise, ExerciseStep } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { formatClock, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { mediaKeyOf } from '../media/media-choice';

export type StepTarget = { kind: 'seconds' | 'reps'; value: number; perSide: boolean };

type GuidedStep = { step: ExerciseStep; mediaKey: string; targets: readonly StepTarget[] };

/** One step with everything that its written guide shows. */
export type StepGuide = GuidedStep & {
  /** Its place in the running order, from 0. */
  position: number;
  total: number;
  paragraphs: readonly string[];
  /** Null for the last step. */
  next: GuidedStep | null;
};

export function stepTargets(step: ExerciseStep): StepTarget[] {
  return (['seconds', 'reps'] as const).flatMap((kind) => {
    const value = step[kind];
    return value && value > 0 && Number.isFinite(value)
      ? [{ kind, value, perSide: step.perSide === true }]
      : [];
  });
}

const NOUNS = { seconds: 'seconds', reps: 'repetitions' } as const;

/** "45 שניות", "8 חזרות לכל צד". */
export function targetText(targets: readonly StepTarget[]): string {
  const { workout } = he;
  return targets
    .map(({ kind, value, perSide }) => {
      const amount = counted(value, NOUNS[kind]);
      return perSide ? `${amount} ${workout.player.perSide}` : amount;
    })
    .join(' · ');
}

/** A short form for lists: "00:45", "8 חזרות לכל צד". */
export function stepAmount({ seconds, reps, perSide }: ExerciseStep): string {
  const { workout } = he;
  const amount = seconds ? ltr(formatClock(seconds)) : reps ? counted(reps, 'repetitions') : '';
  return perSide ? `${amount} ${workout.perSide}`.trim() : amount;
}

/** Splits a text into sentences. The point in "2.5" ends none. */
export function instructionParagraphs(text: string): string[] {
  return text
    .trim()
    .split(/(?<=[.!?])\s+/)
    .filter(Boolean);
}

/** Null if the workout has no such step. `order` is the running order; by default all steps. */
export function exerciseGuide(
  { id, steps }: Pick<Exercise, 'id' | 'steps'>,
  stepIndex: number,
  order: readonly number[] = steps.map(({ index }) => index),
): StepGuide | null {
  const guidedStep = (index: number | undefined): GuidedStep | null => {
    const step = steps.find((candidate) => candidate.index === index);
    return step ? { step, mediaKey: mediaKeyOf(id, step.index), targets: stepTargets(step) } : null;
  };
  const current = guidedStep(stepIndex);
  if (!current) return null;
  const position = order.indexOf(stepIndex);
  return {
    ...current,
    position: Math.max(0, position),
    total: order.length,
    paragraphs: instructionParagraphs(current.step.instruction),
    next: position < 0 ? null : guidedStep(order[position + 1]),
  };
}

import type { Exercise, ExerciseStep } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { formatClock, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { mediaKeyOf } from '../media/media-choice';

export type StepTarget = { kind: 'seconds' | 'reps'; value: number; perSide: boolean };

type ShownStep = { step: ExerciseStep; mediaKey: string; targets: readonly StepTarget[] };

/** A step as it is told to whoever does it. */
export type StepGuide = ShownStep & {
  /** Its place among the steps that are done, from 0. */
  position: number;
  total: number;
  paragraphs: readonly string[];
  /** Null for the last one. */
  next: ShownStep | null;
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

/** The same in short, for a list: "00:45", "8 חזרות לכל צד". */
export function stepAmount({ seconds, reps, perSide }: ExerciseStep): string {
  const { workout } = he;
  const amount = seconds ? ltr(formatClock(seconds)) : reps ? counted(reps, 'repetitions') : '';
  return perSide ? `${amount} ${workout.perSide}`.trim() : amount;
}

/** One sentence after the other. A mark within a number ends none. */
export function instructionParagraphs(text: string): string[] {
  return text
    .trim()
    .split(/(?<=[.!?])\s+/)
    .filter(Boolean);
}

export function exerciseGuide(
  { id, steps }: Pick<Exercise, 'id' | 'steps'>,
  stepIndex: number,
  order: readonly number[] = steps.map(({ index }) => index),
): StepGuide | null {
  const show = (index: number | undefined): ShownStep | null => {
    const step = steps.find((known) => known.index === index);
    return step ? { step, mediaKey: mediaKeyOf(id, step.index), targets: stepTargets(step) } : null;
  };
  const shown = show(stepIndex);
  if (!shown) return null;
  const place = order.indexOf(stepIndex);
  return {
    ...shown,
    position: Math.max(0, place),
    total: order.length,
    paragraphs: instructionParagraphs(shown.step.instruction),
    next: place < 0 ? null : show(order[place + 1]),
  };
}

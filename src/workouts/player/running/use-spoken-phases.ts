import { useEffect, useEffectEvent } from 'react';
import type { ExerciseStep } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { system } from '@/platform/system';
import { stepTargets, targetText } from '../guide/step-guide';

type Phase = {
  phase: string;
  name: string;
  /** None while it lasts until the person says so. */
  seconds: number | undefined;
  step: ExerciseStep;
};

/** The countdown is too short for words. */
function wordsFor({ phase, name, seconds, step }: Phase): string | null {
  const { title, instruction } = step;
  if (phase === 'countdown') return null;
  if (phase === 'work') return `${title}, ${targetText(stepTargets(step))}. ${instruction}`;
  const words = seconds === undefined ? name : `${name}, ${counted(seconds, 'seconds')}`;
  return phase === 'rest' ? `${words}. ${title}` : words;
}

/** Has a screen reader tell each phase as it begins, and again when the workout goes on. */
export function useSpokenPhases(now: Phase, isSpoken: boolean): void {
  const tell = useEffectEvent(() => {
    const words = wordsFor(now);
    if (words) system.announce(words);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another phase is to be told
  useEffect(() => {
    if (isSpoken) tell();
  }, [now.phase, isSpoken]);
}

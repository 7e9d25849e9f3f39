import { useEffect, useEffectEvent } from 'react';
import type { ExerciseStep } from '@/catalogue';
import { counted } from '@/i18n/counted';
import { system } from '@/platform/system';
import { stepTargets, targetText } from '../guide/step-guide';

type Phase = {
  phase: string;
  name: string;
  /** Undefined while the phase has no time limit. */
  seconds: number | undefined;
  step: ExerciseStep;
};

/** Null for the countdown, which would be over before it was read out. */
function announcementFor({ phase, name, seconds, step }: Phase): string | null {
  const { title, instruction } = step;
  if (phase === 'countdown') return null;
  if (phase === 'work') return `${title}, ${targetText(stepTargets(step))}. ${instruction}`;
  const words = seconds === undefined ? name : `${name}, ${counted(seconds, 'seconds')}`;
  return phase === 'rest' ? `${words}. ${title}` : words;
}

/** Announces each phase to screen readers when it begins, and again when the workout resumes. */
export function usePhaseAnnouncements(current: Phase, isEnabled: boolean): void {
  const announce = useEffectEvent(() => {
    const announcement = announcementFor(current);
    if (announcement) system.announce(announcement);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of phase is announced
  useEffect(() => {
    if (isEnabled) announce();
  }, [current.phase, isEnabled]);
}

import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import { parsePersonalDetails } from '../personal-details';
import { initialAnswers, type OnboardingAnswers } from './answers';
import { type OnboardingSaveError, saveAnswers } from './save-answers';

export const STEPS = [
  'welcome',
  'name',
  'personal',
  'goal',
  'equipment',
  'share',
  'permissions',
] as const;

export type OnboardingStep = (typeof STEPS)[number];

type InvalidDetail = (ReturnType<typeof parsePersonalDetails> & { ok: false })['field'];

/** Nothing is stored before the person has answered everything; then all of it is, in one go. */
export function useOnboarding() {
  const app = useApp();
  const [step, setStep] = useState<OnboardingStep>('welcome');
  const [answers, setAnswers] = useState(() =>
    initialAnswers(app.profile, app.settings, app.session.ownerId),
  );
  const [invalidDetail, setInvalidDetail] = useState<InvalidDetail | null>(null);
  const answersNow = useLatest(answers);
  const { run, running, result, failure } = useAction(async () => {
    const { saved, error } = await saveAnswers(app, answers);
    // Whoever went back meanwhile and answered otherwise is not led away from it.
    if (saved && answersNow() === answers) setStep('permissions');
    return error;
  });

  // A press leads on from the step on which it was made, however often it comes.
  const place = STEPS.indexOf(step);
  const goTo = (index: number) => {
    setInvalidDetail(null);
    setStep(STEPS[index] ?? step);
  };
  const next = () => {
    if (step === 'share') return void run();
    if (step === 'personal') {
      const details = parsePersonalDetails(answers.details);
      if (!details.ok) return setInvalidDetail(details.field);
    }
    goTo(place + 1);
  };
  const saveError: OnboardingSaveError | null = failure ? 'profile' : result;
  return {
    step,
    /** Between the welcome and the permissions, neither of which is answered or gone back from. */
    isAsking: step !== 'welcome' && step !== 'permissions',
    answers,
    answer(given: Partial<OnboardingAnswers>) {
      setAnswers((current) => ({ ...current, ...given }));
    },
    invalidDetail,
    forgetInvalidDetail: () => setInvalidDetail(null),
    busy: running !== null,
    saveError,
    canGoOn: step !== 'name' || answers.name.trim() !== '',
    next,
    back: () => goTo(place - 1),
  };
}

export type Onboarding = ReturnType<typeof useOnboarding>;

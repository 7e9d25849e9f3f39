import { useCallback, useState } from 'react';
import { useApp } from '@/shell/use-app';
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

const stepAfter = (step: OnboardingStep) => STEPS[STEPS.indexOf(step) + 1] ?? step;
const stepBefore = (step: OnboardingStep) => STEPS[STEPS.indexOf(step) - 1] ?? step;

type InvalidDetail = (ReturnType<typeof parsePersonalDetails> & { ok: false })['field'];

/** Nothing is stored before the person has answered everything; then all of it is, in one go. */
export function useOnboarding() {
  const app = useApp();
  const [step, setStep] = useState<OnboardingStep>('welcome');
  const [answers, setAnswers] = useState(() =>
    initialAnswers(app.profile, app.settings, app.session.ownerId),
  );
  const [invalidDetail, setInvalidDetail] = useState<InvalidDetail | null>(null);
  const [busy, setBusy] = useState(false);
  const [saveError, setSaveError] = useState<OnboardingSaveError | null>(null);

  const back = useCallback(() => setStep(stepBefore), []);

  const save = async () => {
    setBusy(true);
    setSaveError(null);
    const { saved, error } = await saveAnswers(app, answers);
    setSaveError(error);
    if (saved) setStep('permissions');
    setBusy(false);
  };

  const next = () => {
    if (step === 'share') return void save();
    if (step === 'personal') {
      const details = parsePersonalDetails(answers.details);
      setInvalidDetail(details.ok ? null : details.field);
      if (!details.ok) return;
    }
    setStep(stepAfter);
  };

  return {
    step,
    answers,
    answer(given: Partial<OnboardingAnswers>) {
      setAnswers((current) => ({ ...current, ...given }));
    },
    invalidDetail,
    forgetInvalidDetail: () => setInvalidDetail(null),
    busy,
    saveError,
    next,
    back,
  };
}

export type Onboarding = ReturnType<typeof useOnboarding>;

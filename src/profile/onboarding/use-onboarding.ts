import { useState } from 'react';
import { getPublicDisplayProfileVisibility } from '@/api/profile';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import type { PersonalDetailsForm } from '../personal-details';
import { initialAnswers, type OnboardingAnswers } from './answers';
import { saveAnswers } from './save-answers';
import { STEPS } from './steps';

const LAST = STEPS.length - 1;

/** State and actions of onboarding. Nothing is saved until all questions are answered. */
export function useOnboarding() {
  const app = useApp();
  const [stepIndex, setStepIndex] = useState(0);
  const { ownerId } = app.session;
  const [initial] = useState(() => initialAnswers(app.profile, app.settings, ownerId));
  const [changes, setChanges] = useState<Partial<OnboardingAnswers>>({});
  // An existing account may already share its name, chosen on another phone.
  const { data: isShown } = useAsyncData(
    () => getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId }),
    [],
  );
  const answers: OnboardingAnswers = { ...initial, shareName: isShown ?? false, ...changes };
  const [warning, setWarning] = useState<string | null>(null);
  const { run, running, result } = useAction(async () => {
    const { saved, error } = await saveAnswers(app, answers, isShown);
    if (saved) setStepIndex(LAST);
    return error;
  });

  const step = STEPS[stepIndex] ?? STEPS[0];
  const isLastQuestion = stepIndex === LAST - 1;
  const goTo = (next: number) => {
    setWarning(null);
    setStepIndex(next);
  };
  const next = () => {
    const found = step.warning?.(answers) ?? null;
    if (found) return setWarning(found);
    if (isLastQuestion) void run();
    else goTo(stepIndex + 1);
  };
  return {
    Page: step.Page,
    stepIndex,
    /** False for the welcome and the permissions, which ask nothing and have no back button. */
    isAsking: stepIndex > 0 && stepIndex < LAST,
    isLastQuestion,
    answers,
    answer(next: Partial<OnboardingAnswers>) {
      setChanges((current) => ({ ...current, ...next }));
    },
    answerDetails(next: Partial<PersonalDetailsForm>) {
      setChanges((current) => ({
        ...current,
        details: { ...initial.details, ...current.details, ...next },
      }));
    },
    warning,
    hideWarning: () => setWarning(null),
    busy: running !== null,
    saveError: result,
    canContinue: step.isAnswered?.(answers) ?? true,
    next,
    back: () => goTo(stepIndex - 1),
  };
}

export type Onboarding = ReturnType<typeof useOnboarding>;

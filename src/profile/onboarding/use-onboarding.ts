import { useState } from 'react';
import { getPublicDisplayProfileVisibility } from '@/api/profile';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useLatest } from '@/screen/use-latest';
import { initialAnswers, type OnboardingAnswers } from './answers';
import { type OnboardingSaveError, saveAnswers } from './save-answers';
import { STEPS } from './steps';

const LAST = STEPS.length - 1;

/** Nothing is stored before the person has answered everything; then all of it is, in one go. */
export function useOnboarding() {
  const app = useApp();
  const [place, setPlace] = useState(0);
  const { ownerId } = app.session;
  const [initial] = useState(() => initialAnswers(app.profile, app.settings, ownerId));
  const [given, setGiven] = useState<Partial<OnboardingAnswers>>({});
  // Friends may know them from another phone.
  const { data: isShown } = useAsyncData(
    () => getPublicDisplayProfileVisibility({ expectedOwnerId: ownerId }),
    [],
  );
  const answers: OnboardingAnswers = { ...initial, shareName: isShown ?? false, ...given };
  const [warning, setWarning] = useState<string | null>(null);
  const givenNow = useLatest(given);
  const { run, running, result, failure } = useAction(async () => {
    const { saved, error } = await saveAnswers(app, answers, isShown);
    // Whoever went back meanwhile and answered otherwise is not led away from it.
    if (saved && givenNow() === given) setPlace(LAST);
    return error;
  });

  const step = STEPS[place] ?? STEPS[0];
  const isLastQuestion = place === LAST - 1;
  // A press leads on from the step on which it was made, however often it comes.
  const goTo = (next: number) => {
    setWarning(null);
    setPlace(next);
  };
  const next = () => {
    const found = step.warning?.(answers) ?? null;
    if (found) return setWarning(found);
    if (isLastQuestion) void run();
    else goTo(place + 1);
  };
  const saveError: OnboardingSaveError | null = failure ? 'profile' : result;
  return {
    Page: step.Page,
    place,
    /** Between the welcome and the permissions, neither of which is answered or gone back from. */
    isAsking: place > 0 && place < LAST,
    isLastQuestion,
    answers,
    answer(next: Partial<OnboardingAnswers>) {
      setGiven((known) => ({ ...known, ...next }));
    },
    warning,
    hideWarning: () => setWarning(null),
    busy: running !== null,
    saveError,
    canGoOn: step.isAnswered?.(answers) ?? true,
    next,
    back: () => goTo(place - 1),
  };
}

export type Onboarding = ReturnType<typeof useOnboarding>;

import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader, useGoBack } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { useConfirmLeave } from '@/screen/use-confirm-leave';
import { useVisitState } from '@/screen/use-visit-state';
import { Screen, Stack, space } from '@/ui';
import { isSameMeal, newManualItem } from '../editor/editable-item';
import { firstOf, type MealRouteParams, resolveMealCaptureContext } from '../meal-address';
import { mealSlotNow } from '../meal-time';
import { CaptureSteps } from './capture-steps';
import { Analyzing } from './steps/analyzing';
import { Consent } from './steps/consent';
import { Failed } from './steps/failed';
import { Review } from './steps/review';
import { Saved } from './steps/saved';
import { Share } from './steps/share';
import { WaysToEnter } from './steps/ways-to-enter';
import { type MealCaptureStep, useMealCapture } from './use-meal-capture';
import { useMealSaving } from './use-meal-saving';

type CaptureParams = MealRouteParams & { camera?: string | string[] };

/** Adds a meal to a day, from a photo or by manual entry. */
export function MealCaptureScreen() {
  const params = useLocalSearchParams<CaptureParams>();
  const key = [params.date, params.slot, params.camera].map(firstOf).join(':');
  return <MealCaptureBody key={key} params={params} />;
}

/** The position of each step in the progress indicator; null hides the indicator. */
const PROGRESS: Record<MealCaptureStep, 0 | 1 | 2 | null> = {
  pick: 0,
  consent: null,
  analyzing: 0,
  failed: 0,
  review: 1,
  share: 2,
  saved: 2,
};

/** A meal by hand as it begins. */
const BLANK_MEAL = { title: '', items: [newManualItem()] };

function MealCaptureBody({ params }: { params: CaptureParams }) {
  const { timeZone, today } = useApp();
  const { ai, meal, privacy, states, uiJournal } = he;
  const [visitDay] = useVisitState(today);
  // State, so that the meal keeps its day and slot when the screen is open at midnight.
  const [context, setContext] = useState(() =>
    resolveMealCaptureContext(params, today, mealSlotNow(timeZone)),
  );
  const [contextDay, setContextDay] = useState(visitDay);
  const capture = useMealCapture(context, firstOf(params.camera) === '1');
  const saving = useMealSaving(capture);
  const { step, photo, editor } = capture;
  // On return on another day, only a meal that was begun already keeps its day.
  if (step === 'pick' && contextDay !== visitDay) {
    setContextDay(visitDay);
    setContext({ date: visitDay, slot: mealSlotNow(timeZone) });
  }
  const isEdited = step === 'review' || step === 'share';
  const hasContent = !isSameMeal(editor.effective, BLANK_MEAL);
  const requestLeave = useConfirmLeave(isEdited && hasContent, useGoBack());
  const headers: Record<MealCaptureStep, { title: string; subtitle?: string }> = {
    pick: { title: meal.captureTitle, subtitle: uiJournal.mealSubtitle },
    consent: { title: ai.consentTitle },
    analyzing: { title: meal.analyzing },
    failed: { title: meal.failedTitle },
    review: { title: meal.reviewTitle, subtitle: meal.reviewBody },
    share: {
      title: meal.shareTitle,
      subtitle: photo ? meal.shareDefaultPhotoBody : privacy.defaultPrivate,
    },
    saved: { title: states.saved },
  };
  const progress = PROGRESS[step];
  return (
    // A new Screen for each step, so that it starts scrolled to the top.
    <Screen key={step}>
      <SubScreenHeader {...headers[step]} onBack={requestLeave} />
      <Stack gap={space.lg}>
        {progress === null ? null : <CaptureSteps active={progress} />}
        {step === 'pick' ? <WaysToEnter capture={capture} /> : null}
        {step === 'consent' ? <Consent capture={capture} /> : null}
        {step === 'analyzing' ? <Analyzing capture={capture} /> : null}
        {step === 'failed' ? <Failed capture={capture} /> : null}
        {step === 'review' ? <Review capture={capture} saving={saving} /> : null}
        {step === 'share' ? <Share capture={capture} saving={saving} /> : null}
        {step === 'saved' ? <Saved capture={capture} saving={saving} /> : null}
      </Stack>
    </Screen>
  );
}

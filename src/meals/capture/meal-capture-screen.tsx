import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { Screen, Stack, space } from '@/ui';
import { type ChosenMeal, firstOf, type MealRouteParams, readMealRoute } from '../meal-address';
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

/** From a photographed plate, or from nothing, to a meal of the day. */
export function MealCaptureScreen() {
  const params = useLocalSearchParams<CaptureParams>();
  const about = [params.date, params.slot, params.camera].map(firstOf).join(':');
  return <MealCaptureBody key={about} params={params} />;
}

/** How far along each step is; null where nothing has begun yet. */
const PLACES: Record<MealCaptureStep, 0 | 1 | 2 | null> = {
  pick: 0,
  consent: null,
  analyzing: 0,
  failed: 0,
  review: 1,
  share: 2,
  saved: 2,
};

function MealCaptureBody({ params }: { params: CaptureParams }) {
  const { timeZone, today } = useApp();
  const { ai, meal, privacy, states, uiJournal } = he;
  // Of the moment in which it was opened: a meal that is being written down does not move at midnight.
  const [chosen] = useState((): ChosenMeal => {
    const { date, slot } = readMealRoute(params, today);
    return { date: date ?? today, slot: slot ?? mealSlotNow(timeZone) };
  });
  const capture = useMealCapture(chosen, firstOf(params.camera) === '1');
  const saving = useMealSaving(capture);
  const { step, photo } = capture;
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
  const place = PLACES[step];
  return (
    // Another one for each step, so that each begins at its top.
    <Screen key={step}>
      <SubScreenHeader {...headers[step]} />
      <Stack gap={space.lg}>
        {place === null ? null : <CaptureSteps active={place} />}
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

import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { SubScreenHeader } from '@/screen/headers';
import { Screen, Stack, space } from '@/ui';
import { firstOf } from '../meal-address';
import { MealDayCard } from '../meal-day-card';
import { useMealDay } from '../use-meal-day';
import { CaptureSteps } from './capture-steps';
import { MainButton } from './main-button';
import { Analyzing } from './steps/analyzing';
import { Consent } from './steps/consent';
import { Failed } from './steps/failed';
import { Review } from './steps/review';
import { Saved } from './steps/saved';
import { Share } from './steps/share';
import { WaysToEnter } from './steps/ways-to-enter';
import { type CaptureStart, type MealCaptureStep, useMealCapture } from './use-meal-capture';
import { useMealSaving } from './use-meal-saving';

type CaptureParams = Partial<
  Record<'date' | 'slot' | 'camera' | 'name' | 'draft', string | string[]>
>;

function startOf(params: CaptureParams): CaptureStart {
  const name = firstOf(params.name);
  const draftId = firstOf(params.draft);
  if (draftId) return { with: 'draft', draftId };
  if (name) return { with: 'name', name };
  return { with: firstOf(params.camera) === '1' ? 'camera' : 'choice' };
}

/** From a photographed plate, or from nothing, to a meal of the day. */
export function MealCaptureScreen() {
  const params = useLocalSearchParams<CaptureParams>();
  const { date, slot, camera, name, draft } = params;
  const about = [date, slot, camera, name, draft].map(firstOf).join(':');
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
  const { ai, journal, meal, states, uiJournal } = he;
  const day = useMealDay(params);
  // Of the moment in which it was opened: a meal that is being written down does not move at midnight.
  const [{ meal: opened, isToday, chooseSlot }] = useState(day);
  const chosen = { date: opened.date, slot: day.pickedSlot ?? opened.slot };
  const [start] = useState(() => startOf(params));
  const capture = useMealCapture(chosen, start);
  const saving = useMealSaving(capture);
  const { step, photo, goTo } = capture;
  const goBack = step === 'share' && !saving.isSaving ? () => goTo('review') : undefined;
  useBackButton(goBack !== undefined, () => goBack?.());
  const moment = `${journal[chosen.slot]} · ${formatDate(chosen.date)}`;
  const headers: Record<MealCaptureStep, { title: string; subtitle?: string }> = {
    pick: { title: meal.captureTitle, subtitle: uiJournal.mealSubtitle },
    consent: { title: ai.consentTitle },
    analyzing: { title: meal.analyzing },
    failed: { title: meal.failedTitle },
    review: photo
      ? { title: meal.reviewTitle, subtitle: isToday ? meal.reviewBody : moment }
      : { title: journal.manualMeal, subtitle: moment },
    share: { title: meal.shareTitle, subtitle: meal.shareDefaultPhotoBody },
    saved: { title: states.saved },
  };
  // The steps lead from a photo.
  const isByHand = !photo && (step === 'review' || step === 'saved');
  const place = isByHand ? null : PLACES[step];
  return (
    // Another one for each step, so that each begins at its top.
    <Screen key={step}>
      <SubScreenHeader {...headers[step]} onBack={goBack} />
      <Stack gap={space.lg}>
        {place === null ? null : <CaptureSteps active={place} />}
        {step === 'pick' && !isToday ? <MealDayCard meal={chosen} onSlot={chooseSlot} /> : null}
        {step === 'pick' ? <WaysToEnter capture={capture} /> : null}
        {step === 'consent' ? <Consent capture={capture} /> : null}
        {step === 'analyzing' ? <Analyzing capture={capture} /> : null}
        {step === 'failed' ? <Failed capture={capture} /> : null}
        {step === 'review' ? <Review capture={capture} saving={saving} /> : null}
        {step === 'share' ? <Share capture={capture} saving={saving} /> : null}
        {step === 'saved' ? <Saved capture={capture} saving={saving} /> : null}
      </Stack>
      {step === 'review' || step === 'share' ? (
        <MainButton capture={capture} saving={saving} />
      ) : null}
    </Screen>
  );
}

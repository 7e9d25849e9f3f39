import { useEffect, useEffectEvent, useState } from 'react';
import { readAiConsent, setAiConsent } from '@/ai/ai-consent';
import { type AiReasonKey, aiReasonOf } from '@/ai/ai-errors';
import type { MealEstimate } from '@/ai/ai-results';
import { pictures } from '@/platform/pictures';
import { runtimePermissions } from '@/platform/runtime-permissions';
import { useApp } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import { useLatestTask } from '@/screen/use-latest-task';
import { createMealDraft } from '@/store/meals';
import type { MealRow } from '@/store/tables/meals';
import { type EditedMeal, editableItem, newManualItem } from '../editor/editable-item';
import { useMealEditor } from '../editor/use-meal-editor';
import type { MealCaptureContext } from '../meal-address';
import { toMealItem } from '../meal-items';
import { readMealPhoto, saveMealPhoto } from '../photos/meal-photos';

export type MealCaptureStep =
  'pick' | 'consent' | 'analyzing' | 'review' | 'share' | 'saved' | 'failed';

/** What the estimate leaves open. */
type Uncertainty = Pick<MealEstimate, 'openQuestions' | 'missingFields'>;

const PHOTO_OPTIONS = { quality: 0.6 };
const EMPTY_MEAL: EditedMeal = { title: '', items: [] };
const NO_UNCERTAINTY: Uncertainty = { openQuestions: [], missingFields: [] };

const isAbort = (error: unknown) => error instanceof Error && error.name === 'AbortError';

/** The steps of the capture screen, up to the review of the items. */
export function useMealCapture(context: MealCaptureContext, opensCamera: boolean) {
  const { store, session, ai } = useApp();
  const { ownerId } = session;
  const { isLive } = ai.info();
  const [step, goTo] = useState<MealCaptureStep>('pick');
  const [photo, setPhoto] = useState<string | null>(null);
  const [draft, setDraft] = useState<MealRow | null>(null);
  const [uncertainty, setUncertainty] = useState(NO_UNCERTAINTY);
  const [reason, setReason] = useState<AiReasonKey | null>(null);
  const [lacksCamera, setLacksCamera] = useState(false);
  const editor = useMealEditor(EMPTY_MEAL, { isReview: true });
  const startTask = useLatestTask();
  // Another day may have begun while the camera was open.
  const latestContext = useLatest(context);

  function fail(reason: AiReasonKey) {
    setReason(reason);
    goTo('failed');
  }

  /** Reports any error as a problem with the photo. */
  async function withPhotoErrors(signal: AbortSignal, work: () => Promise<void>) {
    try {
      await work();
    } catch {
      if (!signal.aborted) fail('ai.error.image');
    }
  }

  async function createDraft(picked: string): Promise<MealRow> {
    const photoUri = await saveMealPhoto(ownerId, picked);
    return createMealDraft(store, { ownerId, ...latestContext(), photoUri });
  }

  async function estimate(imageRef: string, signal: AbortSignal) {
    try {
      const found = await ai.estimateMeal({ ownerId, imageRef, locale: 'he' }, signal);
      if (signal.aborted) return;
      editor.restart({
        title: found.title,
        items: found.items.map((item) => editableItem(toMealItem(item))),
      });
      setUncertainty(found);
      goTo('review');
    } catch (error) {
      if (signal.aborted) return;
      if (isAbort(error)) goTo('pick');
      else fail(aiReasonOf(error));
    }
  }

  /** Estimates the meal on a photo. Without consent, nothing is stored or sent. */
  async function recognize(picked: string, signal: AbortSignal, existing: MealRow | null = null) {
    setPhoto(picked);
    setDraft(existing);
    if (isLive && !(await readAiConsent())) {
      if (!signal.aborted) goTo('consent');
      return;
    }
    if (signal.aborted) return;
    goTo('analyzing');
    await withPhotoErrors(signal, async () => {
      const current = existing ?? (await createDraft(picked));
      if (signal.aborted) return;
      setDraft(current);
      const address = current.photoUri ?? picked;
      // The demo service never opens the photo.
      await estimate(isLive ? await readMealPhoto(address) : address, signal);
    });
  }

  /** Without a draft, nothing is stored before the meal is saved: it has no content yet. */
  function enterByHand(existing: MealRow | null = null) {
    startTask();
    setPhoto(null);
    setDraft(existing);
    editor.restart({ title: '', items: [newManualItem()] });
    setUncertainty(NO_UNCERTAINTY);
    goTo('review');
  }

  async function pickMealPhoto(source: 'camera' | 'library') {
    const signal = startTask();
    setLacksCamera(false);
    await withPhotoErrors(signal, async () => {
      const isAllowed = source === 'library' || (await runtimePermissions.read('camera')).granted;
      if (signal.aborted) return;
      setLacksCamera(!isAllowed);
      if (!isAllowed) return;
      const picked = await (source === 'camera'
        ? pictures.take(PHOTO_OPTIONS)
        : pictures.choose(PHOTO_OPTIONS));
      if (picked && !signal.aborted) await recognize(picked, signal);
    });
  }

  const openCamera = useEffectEvent(() => {
    if (opensCamera) pickMealPhoto('camera');
  });
  useEffect(() => openCamera(), []);

  return {
    context,
    isLive,
    step,
    goTo,
    photo,
    draft,
    editor,
    uncertainty,
    reason,
    lacksCamera,
    pickMealPhoto,
    enterByHand: () => enterByHand(),
    cancelMealCapture() {
      startTask();
      goTo('pick');
    },
    async acceptMealAiConsent() {
      const signal = startTask();
      await setAiConsent(true);
      if (photo && !signal.aborted) await recognize(photo, signal);
    },
    /** Estimates the same photo again. Without a photo, continues with manual entry. */
    retry: () => (photo ? recognize(photo, startTask(), draft) : enterByHand(draft)),
    /** Manual entry after a failed estimate, in the same draft. */
    enterByHandInstead: () => enterByHand(draft),
  };
}
export type MealCapture = ReturnType<typeof useMealCapture>;

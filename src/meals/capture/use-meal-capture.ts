import { useEffect, useEffectEvent, useState } from 'react';
import { readAiConsent, setAiConsent } from '@/ai/ai-consent';
import { type AiReasonKey, aiReasonOf } from '@/ai/ai-errors';
import type { MealEstimate, MealItemEstimate } from '@/ai/ai-results';
import { pictures } from '@/platform/pictures';
import { runtimePermissions } from '@/platform/runtime-permissions';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { useLatestTask } from '@/screen/use-latest-task';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { createMealDraft } from '@/store/meals';
import { totalKnownNutrition } from '@/store/nutrients';
import type { MealRow } from '@/store/tables/meals';
import { type EditedMeal, editableItem, newManualItem } from '../editor/editable-item';
import { useMealEditor } from '../editor/use-meal-editor';
import type { ChosenMeal } from '../meal-address';
import { toMealItem } from '../meal-items';
import { kcalText } from '../nutrition/nutrition-text';
import { keepMealPhoto, readMealPhoto } from '../photos/meal-photos';
import { useKeptDraft } from './use-kept-draft';

export type MealCaptureStep =
  'pick' | 'consent' | 'analyzing' | 'review' | 'share' | 'saved' | 'failed';

/** What the service was not sure of. */
type Doubts = Pick<MealEstimate, 'openQuestions' | 'missingFields'>;

const PHOTO = { quality: 0.6 };
const NOTHING_YET: EditedMeal = { title: '', items: [] };
const NO_DOUBTS: Doubts = { openQuestions: [], missingFields: [] };

/** A service may name a food by more than a record takes. */
const withStorableId = (item: MealItemEstimate) =>
  (item.databaseId?.length ?? 0) > MEAL_LIMITS.databaseIdLength
    ? { ...item, databaseId: null }
    : item;

const isAbort = (error: unknown) => error instanceof Error && error.name === 'AbortError';

/** From a photo, or from nothing, to the items of a meal. */
export function useMealCapture({ date, slot }: ChosenMeal, opensCamera: boolean) {
  const { store, session, ai, settings, timeZone } = useApp();
  const { ownerId } = session;
  const { isLive } = ai.info();
  const [step, goTo] = useState<MealCaptureStep>('pick');
  const [photo, setPhoto] = useState<string | null>(null);
  const [draft, setDraft] = useState<MealRow | null>(null);
  const [doubts, setDoubts] = useState(NO_DOUBTS);
  const [reason, setReason] = useState<AiReasonKey | null>(null);
  const [lacksCamera, setLacksCamera] = useState(false);
  const editor = useMealEditor(NOTHING_YET, { opensOne: true });
  const startTask = useLatestTask();
  useKeptDraft(step === 'review' || step === 'share' ? draft : null, editor.current);

  function fail(why: AiReasonKey) {
    setReason(why);
    goTo('failed');
  }

  /** Whatever keeps a photo from being used, another one may be better. */
  async function usingPhoto(signal: AbortSignal, work: () => Promise<void>) {
    try {
      await work();
    } catch {
      if (!signal.aborted) fail('ai.error.image');
    }
  }

  async function writeDraft(picked: string | null): Promise<MealRow> {
    const photoUri = picked && (await keepMealPhoto(ownerId, picked));
    return createMealDraft(store, { ownerId, date, slot, photoUri, timezone: timeZone });
  }

  /** The eye finds at once what the photo was taken for. */
  function tell({ title, items }: MealEstimate) {
    const energy = settings.hideNumbers ? [] : [kcalText(totalKnownNutrition(items).kcal)];
    system.announce([title, ...energy].join(', '));
  }

  async function estimate(imageRef: string, signal: AbortSignal) {
    try {
      const found = await ai.estimateMeal({ ownerId, imageRef, locale: 'he' }, signal);
      if (signal.aborted) return;
      editor.restart({
        title: found.title,
        items: found.items.map((item) => editableItem(toMealItem(withStorableId(item)))),
      });
      setDoubts(found);
      goTo('review');
      tell(found);
    } catch (error) {
      if (signal.aborted) return;
      if (isAbort(error)) goTo('pick');
      else fail(aiReasonOf(error));
    }
  }

  /** Nothing is written or sent before the person has agreed to it. */
  async function recognize(picked: string, signal: AbortSignal, known: MealRow | null = null) {
    setPhoto(picked);
    setDraft(known);
    if (isLive && !(await readAiConsent())) {
      if (!signal.aborted) goTo('consent');
      return;
    }
    if (signal.aborted) return;
    goTo('analyzing');
    await usingPhoto(signal, async () => {
      const written = known ?? (await writeDraft(picked));
      if (signal.aborted) return;
      setDraft(written);
      const address = written.photoUri ?? picked;
      // Only a service that is far away needs more than the address.
      await estimate(isLive ? await readMealPhoto(ownerId, address) : address, signal);
    });
  }

  async function enterByHand(known: MealRow | null = null) {
    const signal = startTask();
    const written = known ?? (await writeDraft(null).catch(() => null));
    if (!written || signal.aborted) return;
    setPhoto(null);
    setDraft(written);
    editor.restart({ title: '', items: [newManualItem()] });
    setDoubts(NO_DOUBTS);
    goTo('review');
  }

  async function pickMealPhoto(source: 'camera' | 'library') {
    const signal = startTask();
    setLacksCamera(false);
    await usingPhoto(signal, async () => {
      const isAllowed = source === 'library' || (await runtimePermissions.read('camera')).granted;
      if (signal.aborted) return;
      setLacksCamera(!isAllowed);
      if (!isAllowed) return;
      const picked = await (source === 'camera' ? pictures.take(PHOTO) : pictures.choose(PHOTO));
      if (picked && !signal.aborted) await recognize(picked, signal);
    });
  }

  const begin = useEffectEvent(() => {
    if (opensCamera) pickMealPhoto('camera');
  });
  useEffect(() => begin(), []);

  return {
    date,
    slot,
    isLive,
    step,
    goTo,
    photo,
    draft,
    editor,
    doubts,
    reason,
    lacksCamera,
    pickMealPhoto,
    enterByHand: () => enterByHand(),
    cancel() {
      startTask();
      goTo('pick');
    },
    async acceptConsent() {
      const signal = startTask();
      await setAiConsent(true);
      if (photo && !signal.aborted) await recognize(photo, signal, draft);
    },
    /** Where no photo came about at all, what is left is to write. */
    retry: () => (photo ? recognize(photo, startTask(), draft) : enterByHand(draft)),
    /** The draft is there already. */
    enterByHandInstead: () => enterByHand(draft),
  };
}
export type MealCapture = ReturnType<typeof useMealCapture>;

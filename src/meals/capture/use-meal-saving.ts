import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useIsMounted } from '@/screen/use-is-mounted';
import { updateMeal } from '@/store/meal-edit';
import { type MealItemInput, waterOfDrink } from '@/store/meal-rules';
import { createConfirmedMeal } from '@/store/meals';
import { canBeSaved, type MealItemDraft, updatePayload } from '../editor/editable-item';
import { saveMealTemplate } from '../fixed-meals';
import { mealItemToTemplateItem } from '../meal-items';
import type { MealCapture } from './use-meal-capture';

/** The item as the store takes it. A drink keeps its water in a unit that doesn't tell it. */
const capturedItem = (item: MealItemDraft): MealItemInput => ({
  ...updatePayload(item),
  waterMl: waterOfDrink(item) ?? item.waterMl,
});

/** The default name of a fixed meal: its first two items. */
const defaultNameOf = (items: readonly Pick<MealItemInput, 'name'>[]) =>
  items
    .slice(0, 2)
    .map(({ name }) => name.trim())
    .join(' + ');

/** The last step of the capture screen: sharing, saving, and also saving as a fixed meal. */
export function useMealSaving({ context, photo, draft, editor, goTo }: MealCapture) {
  const { store, session, timeZone } = useApp();
  const { ownerId } = session;
  const isMounted = useIsMounted();
  const [wantsSharing, setWantsSharing] = useState(true);
  const [alsoFixed, setAlsoFixed] = useState(true);
  const [isFixedMealSaved, setFixedMealSaved] = useState(false);
  const { items } = editor.effective;
  const typedTitle = editor.title.trim();
  const title = typedTitle || he.uiJournal.mealDefault;
  const isShared = photo !== null && wantsSharing;

  const savingTemplate = useAction(async () => {
    const id = draft ? `meal_template_capture_${draft.id}` : undefined;
    const foods = items.map(mealItemToTemplateItem);
    await saveMealTemplate(store, ownerId, typedTitle || defaultNameOf(items), foods, id);
    setFixedMealSaved(true);
  });

  const saving = useAction(async () => {
    const shareMode = isShared ? 'photo' : 'private';
    const meal = { ownerId, title, shareMode, items: items.map(capturedItem) } as const;
    if (draft) {
      await updateMeal(store, { ...meal, mealId: draft.id, expectedRevision: draft.revision });
    } else {
      await createConfirmedMeal(store, { ...meal, ...context, timezone: timeZone, photoUri: null });
    }
    if (!isMounted()) return;
    if (alsoFixed) await savingTemplate.run();
    goTo('saved');
  });

  return {
    title,
    canSave: canBeSaved({ title, items }),
    isShared,
    setShared: setWantsSharing,
    alsoFixed,
    toggleAlsoFixed: () => setAlsoFixed((value) => !value),
    saveCapturedMeal: saving.run,
    isSaving: saving.running !== null,
    hasFailed: saving.failure !== null,
    saveCaptureTemplate: savingTemplate.run,
    isSavingTemplate: savingTemplate.running !== null,
    isFixedMealSaved,
    isFixedMealMissing: alsoFixed && !isFixedMealSaved,
  };
}
export type MealSaving = ReturnType<typeof useMealSaving>;

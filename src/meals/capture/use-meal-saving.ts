import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { updateMeal } from '@/store/meal-edit';
import type { MealItemInput } from '@/store/meal-rules';
import { canBeSaved } from '../editor/editable-item';
import { saveMealTemplate } from '../fixed-meals';
import { foodItemOfMealItem } from '../meal-items';
import { capturedItem } from './captured-items';
import type { MealCapture } from './use-meal-capture';

/** What a fixed meal is called that has no name. */
const namesOf = (items: readonly Pick<MealItemInput, 'name'>[]) =>
  items
    .slice(0, 2)
    .map(({ name }) => name.trim())
    .join(' + ');

/** The last step of a meal: who sees it, whether it comes again, and into the day. */
export function useMealSaving({ photo, draft, editor, goTo }: MealCapture) {
  const { store, session } = useApp();
  const { ownerId } = session;
  const [wantsSharing, setWantsSharing] = useState(true);
  const [isFixedMeal, setIsFixedMeal] = useState(true);
  const [isFixed, setIsFixed] = useState(false);
  const { items } = editor.current;
  const named = editor.title.trim();
  const title = named || he.uiJournal.mealDefault;
  const isShared = photo !== null && wantsSharing;

  const fixing = useAction(async () => {
    if (!draft) return;
    const id = `meal_template_capture_${draft.id}`;
    const foods = items.map(foodItemOfMealItem);
    await saveMealTemplate(store, ownerId, named || namesOf(items), foods, id);
    setIsFixed(true);
  });

  const saving = useAction(async () => {
    if (!draft) return;
    await updateMeal(store, {
      ownerId,
      mealId: draft.id,
      expectedRevision: draft.revision,
      title,
      shareMode: isShared ? 'photo' : 'private',
      items: items.map(capturedItem),
    });
    if (isFixedMeal) await fixing.run();
    goTo('saved');
  });

  return {
    title,
    canSave: canBeSaved({ title, items }),
    isShared,
    share: setWantsSharing,
    isFixedMeal,
    toggleFixedMeal: () => setIsFixedMeal((known) => !known),
    save: saving.run,
    isSaving: saving.running !== null,
    hasFailed: saving.failure !== null,
    fix: fixing.run,
    isFixing: fixing.running !== null,
    isFixed,
    /** It was to be a fixed meal as well, and is none yet. */
    lacksFixedMeal: isFixedMeal && !isFixed,
  };
}
export type MealSaving = ReturnType<typeof useMealSaving>;

import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { updateMeal } from '@/store/meal-edit';
import { canBeSaved } from '../editor/editable-item';
import { saveFixedMeal } from '../fixed-meals';
import { foodItemOfMealItem } from '../meal-items';
import { capturedItem, titleOf } from './captured-items';
import type { MealCapture } from './use-meal-capture';

/** The last step of a meal: who sees it, whether it comes again, and into the day. */
export function useMealSaving({ photo, draft, editor, goTo }: MealCapture) {
  const { store, session } = useApp();
  const { ownerId } = session;
  const [wantsSharing, setWantsSharing] = useState(true);
  const [isFixedMeal, setIsFixedMeal] = useState(true);
  const { title: typedTitle, items } = editor.current;
  const title = typedTitle.trim() || he.uiJournal.mealDefault;
  const isShared = photo !== null && wantsSharing;

  const fixing = useAction(async () => {
    if (!draft) return;
    const named = titleOf(typedTitle, items, title);
    const id = `meal_template_capture_${draft.id}`;
    await saveFixedMeal(store, ownerId, named, items.map(foodItemOfMealItem), id);
    return 'saved' as const;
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
    isFixed: fixing.result === 'saved',
    fixingHasFailed: fixing.failure !== null,
  };
}
export type MealSaving = ReturnType<typeof useMealSaving>;

import { useEffect, useEffectEvent, useState } from 'react';
import { newestWins } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import { saveMealDraft } from '@/store/meal-drafts';
import { deleteMeal } from '@/store/meals';
import { NUTRIENT_NAMES } from '@/store/nutrients';
import type { MealRow } from '@/store/tables/meals';
import type { EditedMeal, MealItemDraft } from '../editor/editable-item';
import { capturedItem } from './captured-items';

const isFilledIn = (item: MealItemDraft) =>
  item.name.trim() !== '' || NUTRIENT_NAMES.some((nutrient) => item[nutrient] !== null);

/**
 * Saves the draft after every change, since Android may end the application at any time. The journal then
 * lists the unfinished meal.
 */
export function useDraftAutosave(draft: MealRow | null, { title, items }: EditedMeal) {
  const draftId = draft?.id;
  const { store, session, timeZone } = useApp();
  const { ownerId } = session;
  const [saveLatest] = useState(() => newestWins());

  useEffect(() => {
    if (!draftId) return;
    saveLatest(async (isNewest) => {
      if (!isNewest()) return;
      const filledIn = items.filter(isFilledIn).map(capturedItem);
      await saveMealDraft(store, { ownerId, mealId: draftId, title, items: filledIn });
    }).catch(logFailure('saving a meal draft'));
  }, [saveLatest, store, ownerId, draftId, title, items]);

  /** Leaving without any input must not leave an empty meal in the journal. */
  const deleteIfEmpty = useEffectEvent(() => {
    const isEmpty = !draft?.photoUri && title.trim() === '' && !items.some(isFilledIn);
    if (draftId && isEmpty) {
      deleteMeal(store, ownerId, draftId, timeZone).catch(
        logFailure('deleting an empty meal draft'),
      );
    }
  });
  useEffect(() => () => deleteIfEmpty(), []);
}

import { useEffect, useEffectEvent, useState } from 'react';
import { newestWins } from '@/platform/in-turn';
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
 * Writes down what was found and corrected so far: a phone may close the application at any time, and
 * the journal then has the meal as far as it had come.
 */
export function useKeptDraft(draft: MealRow | null, { title, items }: EditedMeal) {
  const draftId = draft?.id;
  const { store, session } = useApp();
  const { ownerId } = session;
  const [replace] = useState(() => newestWins());

  useEffect(() => {
    if (!draftId) return;
    replace(async (isNewest) => {
      if (!isNewest()) return;
      const known = items.filter(isFilledIn).map(capturedItem);
      await saveMealDraft(store, { ownerId, mealId: draftId, title, items: known });
    }).catch(() => undefined);
  }, [replace, store, ownerId, draftId, title, items]);

  /** Whoever only looked has left no meal to be confirmed. */
  const deleteIfEmpty = useEffectEvent(() => {
    const isEmpty = !draft?.photoUri && title.trim() === '' && !items.some(isFilledIn);
    if (draftId && isEmpty) deleteMeal(store, ownerId, draftId).catch(() => undefined);
  });
  useEffect(() => () => deleteIfEmpty(), []);
}

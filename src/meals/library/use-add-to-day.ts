import { useRouter } from 'expo-router';
import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { MealUpdateError } from '@/store/meal-rules';
import { type BannerProps, useLasting } from '@/ui';
import { addMealToDay } from '../fixed-meals';
import { type ChosenMeal, mealAddress } from '../meal-address';
import type { FoodItem } from '../meal-items';

/** Writes into the day, one thing at a time, and what there is to say about it. */
export function useAddToDay(chosen: ChosenMeal | null) {
  const { store, session, today, timeZone } = useApp();
  const { common, foodLibrary, meal } = he;
  const router = useRouter();
  const { ownerId } = session;
  const [notice, showNotice] = useState<BannerProps | null>(null);
  const writing = useAction((work: () => Promise<void>) => work());

  const saving = useLasting(writing.running !== null);

  /** False when nothing was written: because it failed, or because something else was. */
  async function write(work: () => Promise<BannerProps>): Promise<boolean> {
    let isWritten = false;
    await writing.run(async () => {
      try {
        showNotice(await work());
        isWritten = true;
      } catch (error) {
        // What the record refuses will not be taken by trying again.
        const body = error instanceof MealUpdateError ? meal.editInvalidBody : undefined;
        showNotice({ tone: 'danger', title: foodLibrary.popularAddFailed, body });
      }
    });
    return isWritten;
  }

  return {
    notice,
    showNotice,
    write,
    saving,
    /** The id of the new meal. */
    addMeal: (title: string, items: readonly FoodItem[]) =>
      addMealToDay(store, {
        ownerId,
        date: chosen?.date ?? today,
        slot: chosen?.slot,
        timezone: timeZone,
        title,
        items,
      }),
    addedNotice: (mealId: string): BannerProps => ({
      tone: 'success',
      title: chosen ? foodLibrary.addedToSelectedMeal : foodLibrary.addedToday,
      actionLabel: common.edit,
      onAction() {
        // By the return there may be no such meal any more.
        showNotice(null);
        router.push(mealAddress(mealId));
      },
    }),
  };
}

export type AddToDay = ReturnType<typeof useAddToDay>;

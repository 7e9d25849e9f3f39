import { useRouter } from 'expo-router';
import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { MealUpdateError } from '@/store/meal-rules';
import type { MealSlot } from '@/store/row-words';
import { type BannerProps, useLasting } from '@/ui';
import { addSavedMealToDay } from '../fixed-meals';
import type { MealTemplateItem } from '../meal-items';
import { mealAddress } from '../meal-time';

/** A meal of one day for which the library was opened. */
export type ChosenMeal = { date: DateKey; slot: MealSlot };

/** Writes into the day, one thing at a time, and what there is to say about it. */
export function useDiary(chosen: ChosenMeal | null) {
  const { store, session, today, timeZone } = useApp();
  const { common, foodLibrary, meal } = he;
  const router = useRouter();
  const { ownerId } = session;
  const [notice, tell] = useState<BannerProps | null>(null);
  const writing = useAction((work: () => Promise<void>) => work());

  const saving = useLasting(writing.running !== null);

  /** False when nothing was written: because it failed, or because something else was. */
  async function write(work: () => Promise<BannerProps>): Promise<boolean> {
    let isWritten = false;
    await writing.run(async () => {
      try {
        tell(await work());
        isWritten = true;
      } catch (error) {
        // What the record refuses will not be taken by trying again.
        const body = error instanceof MealUpdateError ? meal.editInvalidBody : undefined;
        tell({ tone: 'danger', title: foodLibrary.popularAddFailed, body });
      }
    });
    return isWritten;
  }

  return {
    notice,
    tell,
    write,
    saving,
    /** The id of the new meal. */
    addMeal: (title: string, items: readonly MealTemplateItem[]) =>
      addSavedMealToDay(store, {
        ownerId,
        date: chosen?.date ?? today,
        slot: chosen?.slot,
        timezone: timeZone,
        title,
        items,
      }),
    added: (mealId: string): BannerProps => ({
      tone: 'success',
      title: chosen ? foodLibrary.addedToSelectedMeal : foodLibrary.addedToday,
      actionLabel: common.edit,
      onAction() {
        // By the return there may be no such meal any more.
        tell(null);
        router.push(mealAddress(mealId));
      },
    }),
  };
}

export type Diary = ReturnType<typeof useDiary>;

import { useRef, useState } from 'react';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useVisit } from '@/screen/use-visit';
import { MealUpdateError } from '@/store/meal-rules';
import { deleteMeal } from '@/store/meals';
import { type BannerProps, useLasting } from '@/ui';
import { addMealToDay } from '../fixed-meals';
import type { FoodItem } from '../meal-items';
import type { MealDay } from '../use-meal-day';

/** As long as it takes to read what the last press has done: another one is no second meal. */
const READING_MS = 1500;

const NOTHING = { what: '', slot: '', at: Number.NEGATIVE_INFINITY };

/** Writes into the day, one thing at a time, and what there is to say about it. */
export function useAddToDay({ meal, isToday, isJustToday }: MealDay) {
  const { store, session, timeZone } = useApp();
  const { common, foodLibrary, journal, meal: texts } = he;
  const { ownerId } = session;
  const visit = useVisit();
  const [notice, setNotice] = useState<{ banner: BannerProps; visit: number } | null>(null);
  const [removals, setRemovals] = useState(0);
  const writing = useAction((work: () => Promise<void>) => work());
  const lastAdded = useRef(NOTHING);

  const saving = useLasting(writing.running !== null);

  function showNotice(next: BannerProps | null) {
    setNotice(next && { banner: next, visit });
    // Whoever has gone on to something else means their next press.
    if (!next) lastAdded.current = NOTHING;
  }

  const remember = (what: string) => {
    lastAdded.current = { what, slot: meal.slot, at: performance.now() };
  };

  const isRepeated = (what: string) => {
    const { current: last } = lastAdded;
    const isSame = last.what === what && last.slot === meal.slot;
    return isSame && performance.now() - last.at < READING_MS;
  };

  /**
   * False when nothing was written: because it failed, or because something else was. `what` names the
   * thing that was pressed.
   */
  async function write(what: string, work: () => Promise<BannerProps>): Promise<boolean> {
    if (isRepeated(what)) return true;
    let isWritten = false;
    await writing.run(async () => {
      try {
        showNotice(await work());
        isWritten = true;
        remember(what);
      } catch (error) {
        // What the record refuses will not be taken by trying again.
        const body = error instanceof MealUpdateError ? texts.editInvalidBody : undefined;
        showNotice({ tone: 'danger', title: foodLibrary.popularAddFailed, body });
      }
    });
    return isWritten;
  }

  return {
    /** Whoever comes back is told no more of what they did before. */
    notice: notice?.visit === visit ? notice.banner : null,
    showNotice,
    write,
    remember,
    isRepeated,
    saving,
    /** How many meals were taken back: another number is one more. */
    removals,
    /** Answers with what there is to say of the new meal; `restore` brings back what it was made of. */
    async addMeal(
      title: string,
      items: readonly FoodItem[],
      restore?: () => unknown,
    ): Promise<BannerProps> {
      const mealId = await addMealToDay(store, {
        ownerId,
        ...meal,
        timezone: timeZone,
        title,
        items,
      });
      return {
        tone: 'success',
        title: isJustToday ? foodLibrary.addedToday : foodLibrary.addedToSelectedMeal,
        body: [title, journal[meal.slot], ...(isToday ? [] : [formatDate(meal.date)])].join(' · '),
        actionLabel: common.undo,
        onAction() {
          showNotice(null);
          write(`undo:${mealId}`, async () => {
            await deleteMeal(store, ownerId, mealId);
            await restore?.();
            setRemovals((count) => count + 1);
            return { title: foodLibrary.mealRemoved, body: title };
          });
        },
      };
    },
  };
}

export type AddToDay = ReturnType<typeof useAddToDay>;

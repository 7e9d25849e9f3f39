import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useFocusCount } from '@/screen/use-focus-count';
import { type BannerProps, useDelayedFlag } from '@/ui';
import { addSavedMealToDay } from '../fixed-meals';
import type { ChosenMeal } from '../meal-address';
import type { MealTemplateItem } from '../meal-items';

/** Writes into the day, one thing at a time, and what there is to say about it. */
export function useAddToDay(chosen: ChosenMeal | null) {
  const { store, session, timeZone, today } = useApp();
  const { foodLibrary } = he;
  const focusCount = useFocusCount();
  const [notice, setNotice] = useState<{ banner: BannerProps; focusCount: number } | null>(null);
  const writing = useAction((work: () => Promise<void>) => work());
  const saving = useDelayedFlag(writing.running !== null);

  const showNotice = (next: BannerProps | null) => setNotice(next && { banner: next, focusCount });

  /** False when nothing was written: because it failed, or because something else was. */
  async function write(work: () => Promise<BannerProps>): Promise<boolean> {
    let isWritten = false;
    await writing.run(async () => {
      try {
        showNotice(await work());
        isWritten = true;
      } catch {
        showNotice({ tone: 'danger', title: foodLibrary.popularAddFailed });
      }
    });
    return isWritten;
  }

  return {
    /** Whoever comes back is told no more of what they did before. */
    notice: notice?.focusCount === focusCount ? notice.banner : null,
    showNotice,
    write,
    saving,
    /** Answers with what there is to say of the new meal. */
    async addMeal(title: string, items: readonly MealTemplateItem[]): Promise<BannerProps> {
      const when = { date: today, ...chosen, timezone: timeZone };
      await addSavedMealToDay(store, { ownerId: session.ownerId, ...when, title, items });
      const told = chosen ? foodLibrary.addedToSelectedMeal : foodLibrary.addedToday;
      return { tone: 'success', title: told };
    },
  };
}

export type AddToDay = ReturnType<typeof useAddToDay>;

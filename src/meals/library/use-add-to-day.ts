import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useVisitState } from '@/screen/use-visit-state';
import { type BannerProps, useDelayedFlag } from '@/ui';
import { addSavedMealToDay } from '../fixed-meals';
import type { MealCaptureContext } from '../meal-address';
import type { MealTemplateItem } from '../meal-items';

/** Runs the library's writes one at a time, and keeps the notice about the last one. */
export function useAddToDay(mealContext: MealCaptureContext | null) {
  const { store, session, timeZone, today } = useApp();
  const { foodLibrary } = he;
  const [notice, showNotice] = useVisitState<BannerProps | null>(null);
  const writing = useAction((work: () => Promise<void>) => work());
  const saving = useDelayedFlag(writing.running !== null);

  /** Resolves with false if the work failed, or was skipped because another write is running. */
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
    notice,
    showNotice,
    write,
    saving,
    /** Adds a confirmed meal. Resolves with the notice to show. */
    async addMeal(title: string, items: readonly MealTemplateItem[]): Promise<BannerProps> {
      const meal = { date: today, ...mealContext, timezone: timeZone };
      await addSavedMealToDay(store, { ownerId: session.ownerId, ...meal, title, items });
      const message = mealContext ? foodLibrary.addedToSelectedMeal : foodLibrary.addedToday;
      return { tone: 'success', title: message, body: title };
    },
  };
}

export type AddToDay = ReturnType<typeof useAddToDay>;

import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { system } from '@/platform/system';
import { useGoBack } from '@/screen/headers';
import { useAction } from '@/screen/use-action';
import type { MealBasket } from './use-basket';

/** The way back, which asks about foods that are not in the day yet. `save` is true once they are. */
export function useLeaving(basket: MealBasket, save: () => Promise<boolean>) {
  const { foodLibrary } = he;
  const goBack = useGoBack();

  async function askWhatToDo(): Promise<string | null> {
    const { rows, isInDay } = basket.now();
    if (rows.length === 0 || isInDay) return 'leave';
    return system.ask({
      title: foodLibrary.unsavedTitle,
      message: foodLibrary.unsavedBody,
      buttons: [
        { id: 'stay', label: foodLibrary.keepAdding, kind: 'cancel' },
        { id: 'leave', label: foodLibrary.discardBasket, kind: 'destructive' },
        { id: 'save', label: foodLibrary.saveSelectedMeal },
      ],
    });
  }

  const leaving = useAction(async () => {
    const answer = await askWhatToDo();
    if (answer === 'leave') basket.empty();
    if (answer === 'leave' || (answer === 'save' && (await save()))) goBack();
  });
  useBackButton(basket.rows.length > 0, leaving.run);
  return leaving.run;
}

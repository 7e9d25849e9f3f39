import { haptics } from '@/platform/haptics';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { addBeverage } from '@/store/beverages';
import type { DateKey } from '@/store/days';
import type { BeverageType } from '@/store/enums';
import { DEFAULT_CONTAINERS } from '@/store/settings';

type Drink = {
  date: DateKey;
  /** The index of its container in the settings. */
  container?: number;
  beverageType?: BeverageType;
};

/**
 * Returns a function that logs a drink for every press, also while the one before is being saved: it
 * may be the next glass. Resolves to the drink's id, or to null if it could not be saved.
 */
export function useLogDrink() {
  const { store, session, settings, timeZone } = useApp();
  return async (
    { date, container = 0, beverageType }: Drink,
    announcement: string,
  ): Promise<string | null> => {
    const drink = {
      ownerId: session.ownerId,
      date,
      container: settings.containers[container] ?? DEFAULT_CONTAINERS[0],
      beverageType,
      timezone: timeZone,
    };
    try {
      const { id } = await addBeverage(store, drink);
      haptics.success();
      system.announce(announcement);
      return id;
    } catch (error) {
      logFailure('saving a drink')(error);
      return null;
    }
  };
}

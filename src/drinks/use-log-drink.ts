import { haptics } from '@/platform/haptics';
import { useApp } from '@/screen/use-app';
import { addBeverage } from '@/store/beverages';
import type { DateKey } from '@/store/days';
import type { BeverageType } from '@/store/enums';
import { DEFAULT_CONTAINERS } from '@/store/settings';

export type Drink = {
  date: DateKey;
  /** The index of its container in the settings. */
  container?: number;
  beverageType?: BeverageType;
};

/** Returns a function that logs a drink and resolves to its id. */
export function useLogDrink() {
  const { store, session, settings, timeZone } = useApp();
  return async ({ date, container = 0, beverageType }: Drink): Promise<string> => {
    const { id } = await addBeverage(store, {
      ownerId: session.ownerId,
      date,
      container: settings.containers[container] ?? DEFAULT_CONTAINERS[0],
      beverageType,
      timezone: timeZone,
    });
    haptics.success();
    return id;
  };
}

import { useEffect, useState } from 'react';
import { haptics } from '@/platform/haptics';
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

/** Logs a drink for every press, also while the one before is being saved: it may be the next glass. */
export function useLogDrink() {
  const { store, session, settings, timeZone } = useApp();
  const [hasFailed, setFailed] = useState(false);
  // A tab that goes out of sight ends its effects and keeps its state.
  useEffect(() => () => setFailed(false), []);

  return {
    hasFailed,
    /** Resolves to the drink's id, or to null if it could not be saved. */
    async log(
      { date, container = 0, beverageType }: Drink,
      announcement: string,
    ): Promise<string | null> {
      const drink = {
        ownerId: session.ownerId,
        date,
        container: settings.containers[container] ?? DEFAULT_CONTAINERS[0],
        beverageType,
        timezone: timeZone,
      };
      setFailed(false);
      try {
        const { id } = await addBeverage(store, drink);
        haptics.success();
        system.announce(announcement);
        return id;
      } catch {
        setFailed(true);
        return null;
      }
    },
  };
}

import { useEffect, useState } from 'react';
import { haptics } from '@/platform/haptics';
import { system } from '@/platform/system';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { addBeverage } from '@/store/beverages';
import { type BeverageContainer, DEFAULT_CONTAINERS } from '@/store/settings';

const CONFIRMATION_MS = 2200;

/** One press, one drink from the container that comes first in the settings. */
export function useQuickDrink() {
  const { store, session, settings, strings, today, timeZone, refresh } = useApp();
  const container: BeverageContainer = settings.containers[0] ?? DEFAULT_CONTAINERS[0];
  /** The drink that is confirmed now. */
  const [confirmed, confirm] = useState<string | null>(null);

  const { run: add, running } = useAction(async () => {
    const drink = { ownerId: session.ownerId, date: today, container, timezone: timeZone };
    const { id } = await addBeverage(store, drink);
    refresh();
    confirm(id);
    haptics.success();
    system.announce(strings.hydration.cupAdded);
  });

  useEffect(() => {
    if (!confirmed) return;
    const hiding = setTimeout(() => confirm(null), CONFIRMATION_MS);
    return () => clearTimeout(hiding);
  }, [confirmed]);

  return {
    add,
    adding: running !== null,
    confirmed: confirmed !== null,
    volumeMl: container.volumeMl,
  };
}
export type QuickDrink = ReturnType<typeof useQuickDrink>;

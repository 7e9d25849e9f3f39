import { useEffect, useRef, useState } from 'react';
import { haptics } from '@/platform/haptics';
import { system } from '@/platform/system';
import { useApp } from '@/shell/use-app';
import { addBeverage } from '@/store/beverages';
import { type BeverageContainer, DEFAULT_CONTAINERS } from '@/store/settings';

const CONFIRMATION_MS = 2200;

/** One press, one drink from the container that comes first in the settings. */
export function useQuickDrink() {
  const { store, session, settings, strings, today, timeZone, refresh } = useApp();
  const container: BeverageContainer = settings.containers[0] ?? DEFAULT_CONTAINERS[0];
  const [adding, setAdding] = useState(false);
  const [confirmed, setConfirmed] = useState(false);
  const inFlight = useRef(false);
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(hiding.current), []);

  const add = async () => {
    if (inFlight.current) return;
    inFlight.current = true;
    setAdding(true);
    try {
      const { ownerId } = session;
      await addBeverage(store, { ownerId, date: today, container, timezone: timeZone });
      refresh();
      setConfirmed(true);
      haptics.success();
      system.announce(strings.hydration.cupAdded);
      clearTimeout(hiding.current);
      hiding.current = setTimeout(() => setConfirmed(false), CONFIRMATION_MS);
    } catch {
      // Nothing was added, so nothing is confirmed; the button can be pressed again.
    } finally {
      inFlight.current = false;
      setAdding(false);
    }
  };

  return { add, adding, confirmed, volumeMl: container.volumeMl };
}
export type QuickDrink = ReturnType<typeof useQuickDrink>;

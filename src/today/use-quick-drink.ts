import { useEffect, useState } from 'react';
import { useLogDrink } from '@/drinks/use-log-drink';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { DEFAULT_CONTAINERS } from '@/store/settings';

const CONFIRMATION_MS = 2200;

/**
 * Logs a drink from the first container in the settings. One that was added by its tile is confirmed
 * for a moment below it; the water card shows the new amount instead, because a message above the card
 * would move its button away from the finger.
 */
export function useQuickDrink() {
  const { settings, today } = useApp();
  const log = useLogDrink();
  /** The id of the drink whose confirmation is shown. */
  const [confirmed, setConfirmed] = useState<string | null>(null);

  useEffect(() => {
    if (!confirmed) return;
    const hiding = setTimeout(() => setConfirmed(null), CONFIRMATION_MS);
    return () => clearTimeout(hiding);
  }, [confirmed]);

  return {
    async add(pressed: 'tile' | 'card') {
      const drinkId = await log({ date: today }, he.hydration.cupAdded);
      if (pressed === 'tile') setConfirmed(drinkId);
    },
    isConfirmed: confirmed !== null,
    volumeMl: (settings.containers[0] ?? DEFAULT_CONTAINERS[0]).volumeMl,
  };
}
export type QuickDrink = ReturnType<typeof useQuickDrink>;

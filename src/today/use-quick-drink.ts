import { useEffect, useState } from 'react';
import { useLogDrink } from '@/drinks/use-log-drink';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { DEFAULT_CONTAINERS } from '@/store/settings';

const CONFIRMATION_MS = 2200;

/** One press, one drink from the container that comes first in the settings. */
export function useQuickDrink() {
  const { settings, today } = useApp();
  const logDrink = useLogDrink();
  /** The drink that is confirmed now. */
  const [confirmed, confirm] = useState<string | null>(null);

  const {
    run: add,
    running,
    failure,
  } = useAction(async () => {
    confirm(await logDrink({ date: today }));
    system.announce(he.hydration.cupAdded);
  });

  useEffect(() => {
    if (!confirmed) return;
    const hiding = setTimeout(() => confirm(null), CONFIRMATION_MS);
    return () => clearTimeout(hiding);
  }, [confirmed]);

  const outcome: 'none' | 'saved' | 'failed' = failure ? 'failed' : confirmed ? 'saved' : 'none';
  return {
    add,
    adding: running !== null,
    outcome,
    volumeMl: (settings.containers[0] ?? DEFAULT_CONTAINERS[0]).volumeMl,
  };
}
export type QuickDrink = ReturnType<typeof useQuickDrink>;

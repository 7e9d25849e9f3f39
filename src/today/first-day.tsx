import { createContext, type PropsWithChildren, type ReactNode, useEffect, useState } from 'react';
import { useApp } from '@/screen/use-app';
import { type DayData, readDay } from './read-day';

/** The data, with the day and the store version it was read for. */
type FirstDay = { day: DayData; today: string; version: number };

export const FirstDayContext = createContext<FirstDay | null>(null);

/**
 * Loads Today's data before the first screen is rendered, so that Today appears with its data.
 * Skipped for the demo and before onboarding.
 */
export function FirstDayProvider({ waiting, children }: PropsWithChildren<{ waiting: ReactNode }>) {
  const app = useApp();
  const [reading] = useState(() => {
    if (app.session.isDemo || app.needsOnboarding) return null;
    const { today, version } = app;
    return readDay(app).then((day) => ({ day, today, version }));
  });
  // Undefined while loading.
  const [first, setFirst] = useState<FirstDay | null | undefined>(reading ? undefined : null);
  useEffect(() => {
    // After a failure, Today loads the data itself and shows the error.
    reading?.then(setFirst, () => setFirst(null));
  }, [reading]);
  return first === undefined ? (
    waiting
  ) : (
    <FirstDayContext value={first}>{children}</FirstDayContext>
  );
}

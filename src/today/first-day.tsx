import { createContext, type PropsWithChildren, type ReactNode, useEffect, useState } from 'react';
import { useApp } from '@/screen/use-app';
import { type DayData, readDay } from './read-day';

/** With what it was read for. */
type FirstDay = { day: DayData; today: string; version: number };

export const FirstDayContext = createContext<FirstDay | null>(null);

/**
 * Reads the day before there is a screen, so that Today is drawn once and comes with its day.
 * Before the set-up nobody has one.
 */
export function FirstDayProvider({ waiting, children }: PropsWithChildren<{ waiting: ReactNode }>) {
  const app = useApp();
  const [reading] = useState(() => {
    if (app.session.isDemo || app.needsOnboarding) return null;
    const { today, version } = app;
    return readDay(app).then((day) => ({ day, today, version }));
  });
  // Undefined while it is read.
  const [first, setFirst] = useState<FirstDay | null | undefined>(reading ? undefined : null);
  useEffect(() => {
    // After a failure Today reads it again, and tells of the next one.
    reading?.then(setFirst, () => setFirst(null));
  }, [reading]);
  return first === undefined ? (
    waiting
  ) : (
    <FirstDayContext value={first}>{children}</FirstDayContext>
  );
}

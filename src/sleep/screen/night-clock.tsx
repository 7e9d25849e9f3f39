import { createContext, type PropsWithChildren, useContext } from 'react';
import { formatClock } from '@/i18n/format';
import { useApp } from '@/screen/use-app';
import { minuteOfDayInZone } from '@/store/days';

const Zone = createContext<string | null>(null);

type NightClockProps = PropsWithChildren<{
  /** Where the night was slept; without it, the clock is that of today. */
  zone?: string;
}>;

/** A night keeps the clock by which it was slept, wherever somebody flies afterwards. */
export function NightClock({ zone, children }: NightClockProps) {
  return <Zone value={zone || null}>{children}</Zone>;
}

/** Writes an instant, in ms or as text, as the clock showed it that night: "06:40". */
export function useNightClock(): (instant: number | string) => string {
  const { timeZone } = useApp();
  const zone = useContext(Zone) ?? timeZone;
  return (instant) => formatClock(minuteOfDayInZone(new Date(instant), zone));
}

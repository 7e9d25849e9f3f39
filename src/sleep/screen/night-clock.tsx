import { createContext, type PropsWithChildren, useContext } from 'react';
import { useFormatClock } from '@/screen/use-format-clock';

const Zone = createContext<string | null>(null);

type NightClockProps = PropsWithChildren<{
  /** Where the night was slept; without it, the clock is that of today. */
  zone?: string;
}>;

/** A night keeps the clock by which it was slept, wherever somebody flies afterwards. */
export function NightClock({ zone, children }: NightClockProps) {
  return <Zone value={zone || null}>{children}</Zone>;
}

/** The clock as it was that night. */
export const useNightClock = () => useFormatClock(useContext(Zone));

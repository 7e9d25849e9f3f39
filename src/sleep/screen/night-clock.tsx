import { createContext, type PropsWithChildren, useContext } from 'react';
import { useClock } from '@/screen/use-clock';

const Zone = createContext<string | null>(null);

type NightClockProviderProps = PropsWithChildren<{
  /** The time zone of the night. Without it, times are shown in the current one. */
  zone?: string;
}>;

/** Shows the times of a night in its own time zone, also after a journey to another one. */
export function NightClockProvider({ zone, children }: NightClockProviderProps) {
  return <Zone value={zone || null}>{children}</Zone>;
}

/** Formats an instant in the time zone of the surrounding `NightClockProvider`. */
export const useNightClock = () => useClock(useContext(Zone));

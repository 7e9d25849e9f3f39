import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { appState } from '@/platform/app-state';
import { getScreenTimeDay, type ScreenTimeDay } from '@/screen-time/screen-time-day';
import { useApp } from '@/shell/use-app';

/** Today's use of the phone, read again whenever somebody comes back to look. */
export function useScreenTime() {
  const { today, timeZone } = useApp();
  const [day, setDay] = useState<ScreenTimeDay | null>(null);
  const [reading, setReading] = useState(true);

  useFocusEffect(
    useCallback(() => {
      let latest = {};
      const read = async () => {
        const own = {};
        latest = own;
        setReading(true);
        const found = await getScreenTimeDay(today, timeZone).catch(() => null);
        if (latest !== own) return;
        setDay(found);
        setReading(false);
      };
      void read();
      const stopListening = appState.subscribe((state) => {
        if (state === 'active') void read();
      });
      return () => {
        latest = {};
        stopListening();
      };
    }, [today, timeZone]),
  );

  return { day: day?.date === today ? day : null, reading };
}

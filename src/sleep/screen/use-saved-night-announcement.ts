import { useEffect, useEffectEvent, useRef } from 'react';
import { formatHoursMinutes } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import type { SleepNight } from '../stored-night';

/** Tells whoever only hears the screen that the night they ended is kept, and how long they slept. */
export function useSavedNightAnnouncement(night: SleepNight | null) {
  const { saved } = useApp().tonight;
  const isSaved = saved !== null && saved.date === night?.date;
  const tell = useEffectEvent(() => {
    const { nightSavedTitle, reportSleepDuration } = he.sleep;
    const slept = `${reportSleepDuration} ${formatHoursMinutes(night?.asleepMinutes ?? 0)}`;
    system.announce(night?.hasEstimate ? `${nightSavedTitle}, ${slept}` : nightSavedTitle);
  });
  // Whoever looks at another day, and comes back, knows it.
  const told = useRef<typeof saved>(null);
  useEffect(() => {
    if (!isSaved || told.current === saved) return;
    told.current = saved;
    tell();
  }, [isSaved, saved]);
}

import { useEffect, useEffectEvent, useRef } from 'react';
import { formatHoursMinutes } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useApp } from '@/screen/use-app';
import { hasUsableSleepEstimate } from '../measure/stored-night-assessment';
import type { SleepNight } from '../stored-night';

/** Announces to screen readers that the night was saved, and how long the sleep was. */
export function useSavedNightAnnouncement(night: SleepNight | null) {
  const { saved } = useApp().tonight;
  const isSaved = saved !== null && saved.date === night?.date;
  const announce = useEffectEvent(() => {
    const { nightSavedTitle, reportSleepDuration } = he.sleep;
    const slept = `${reportSleepDuration} ${formatHoursMinutes(night?.asleepMinutes ?? 0)}`;
    const isKnown = night !== null && hasUsableSleepEstimate(night);
    system.announce(isKnown ? `${nightSavedTitle}, ${slept}` : nightSavedTitle);
  });
  // Choosing another day and coming back doesn't announce the night again.
  const announced = useRef<typeof saved>(null);
  useEffect(() => {
    if (!isSaved || announced.current === saved) return;
    announced.current = saved;
    announce();
  }, [isSaved, saved]);
}

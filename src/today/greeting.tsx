import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { phoneMinuteOf } from '@/platform/zone-clock';
import { useApp } from '@/screen/use-app';
import { useFocusCount } from '@/screen/use-focus-count';
import { JournalIcon, PageIntro } from '@/ui';

const hourNow = () => Math.floor(phoneMinuteOf(new Date()) / 60);

/** The phone's hour when the screen was last focused. */
function useHour(): number {
  const [hour, setHour] = useState(hourNow);
  const focusCount = useFocusCount();
  // biome-ignore lint/correctness/useExhaustiveDependencies: read again whenever it changes
  useEffect(() => setHour(hourNow()), [focusCount]);
  return hour;
}

export function Greeting() {
  const { profile } = useApp();
  const { refresh, today } = he;
  const hour = useHour();
  const beforeEvening = hour < 17 ? today.greetingAfternoon : today.greetingEvening;
  const greeting = hour < 12 ? today.greetingMorning : beforeEvening;
  return (
    <PageIntro
      title={profile?.displayName ? `${greeting}, ${profile.displayName}` : greeting}
      subtitle={refresh.dailySubtitle}
      icon={<JournalIcon />}
    />
  );
}

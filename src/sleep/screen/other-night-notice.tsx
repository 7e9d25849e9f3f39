import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { useInFront } from '@/platform/app-state/use-in-front';
import type { FinishedNight } from '@/sleep/tonight/record/commit-finished-night';
import { Banner } from '@/ui';

type OtherNightNoticeProps = { became: NonNullable<FinishedNight['other']> };

/**
 * Explains why only one of two nights of the same day is kept. Disappears when the screen is left, but
 * not unseen: a night may end with the button of its alarm's notification.
 */
export function OtherNightNotice({ became }: OtherNightNoticeProps) {
  const { otherNightStays, otherNightReplaced } = he.sleep;
  const isFocused = useIsFocused();
  const isSeen = useInFront() && isFocused;
  const [wasLeft, setWasLeft] = useState(false);
  useEffect(() => (isSeen ? () => setWasLeft(true) : undefined), [isSeen]);
  if (wasLeft) return null;
  return <Banner isLive title={became === 'stays' ? otherNightStays : otherNightReplaced} />;
}

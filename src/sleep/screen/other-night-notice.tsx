import { useState } from 'react';
import { he } from '@/i18n/he';
import { useFocusCount } from '@/screen/use-focus-count';
import type { FinishedNight } from '@/sleep/tonight/record/finish-night';
import { Banner } from '@/ui';

type OtherNightNoticeProps = { became: NonNullable<FinishedNight['other']> };

/** Explains why only one of two nights of the same day is kept. Disappears when the screen is left. */
export function OtherNightNotice({ became }: OtherNightNoticeProps) {
  const { otherNightStays, otherNightReplaced } = he.sleep;
  const focusCount = useFocusCount();
  const [firstFocus] = useState(focusCount);
  if (focusCount !== firstFocus) return null;
  return <Banner isLive title={became === 'stays' ? otherNightStays : otherNightReplaced} />;
}

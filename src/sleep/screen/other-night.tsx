import { useState } from 'react';
import { he } from '@/i18n/he';
import { useFocusCount } from '@/screen/use-focus-count';
import type { FinishedNight } from '@/sleep/tonight/record/finish-night';
import { Banner } from '@/ui';

type OtherNightProps = { became: NonNullable<FinishedNight['other']> };

/** Why of two nights only one is to be seen; for whoever has just got up, until they look away. */
export function OtherNight({ became }: OtherNightProps) {
  const { otherNightStays, otherNightReplaced } = he.sleep;
  const focusCount = useFocusCount();
  const [first] = useState(focusCount);
  if (focusCount !== first) return null;
  return <Banner isLive title={became === 'stays' ? otherNightStays : otherNightReplaced} />;
}

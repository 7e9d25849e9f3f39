import { useState } from 'react';
import { he } from '@/i18n/he';
import { useVisit } from '@/screen/use-visit';
import type { FinishedNight } from '@/sleep/tonight/record/finish-night';
import { Banner } from '@/ui';

type OtherNightProps = { became: NonNullable<FinishedNight['other']> };

/** Why of two nights only one is to be seen; for whoever has just got up, until they look away. */
export function OtherNight({ became }: OtherNightProps) {
  const { otherNightStays, otherNightReplaced } = he.sleep;
  const visit = useVisit();
  const [first] = useState(visit);
  if (visit !== first) return null;
  return <Banner isNews title={became === 'stays' ? otherNightStays : otherNightReplaced} />;
}

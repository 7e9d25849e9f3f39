import { useState } from 'react';
import { he } from '@/i18n/he';
import { useVisit } from '@/screen/use-visit';
import { Banner } from '@/ui';

/** Why a nap is nowhere to be seen; for whoever has just ended it, until they look away. */
export function NotKept() {
  const visit = useVisit();
  const [first] = useState(visit);
  return visit === first ? <Banner title={he.sleep.notKept} /> : null;
}

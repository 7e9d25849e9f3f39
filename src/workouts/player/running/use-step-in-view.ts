import { useEffect, useEffectEvent, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { space, useScrollTo } from '@/ui';
import type { Place } from '../place';

/**
 * Nobody can scroll from two metres away: a step begins at the top of the page, or with its own
 * card where the bar below would hide a part of its picture or of its instruction.
 */
export function useStepInView(page: Place, bar: Place) {
  const card: Place = useRef(null);
  const essence: Place = useRef(null);
  const scrollToPage = useScrollTo(page);
  const scrollToCard = useScrollTo(card);
  const { top } = useSafeAreaInsets();

  const show = useEffectEvent(() => {
    const [start, end, room] = [page, essence, bar].map((place) =>
      place.current?.getBoundingClientRect(),
    );
    if (!start || !end || !room) return;
    const endsAt = top + space.sm + end.bottom - start.top;
    if (endsAt <= room.top) scrollToPage();
    else scrollToCard();
  });
  useEffect(() => show(), []);
  return { card, essence };
}

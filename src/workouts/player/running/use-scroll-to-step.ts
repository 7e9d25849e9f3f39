import { useEffect, useEffectEvent, useRef } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { space, useScrollTo } from '@/ui';
import type { ViewRef } from '../view-ref';

/**
 * Scrolls a new step into view, since the phone may be out of reach: to the top of the page, or to
 * the step's card if the bottom bar would otherwise cover its picture or its instructions.
 */
export function useScrollToStep(page: ViewRef, bar: ViewRef) {
  const card: ViewRef = useRef(null);
  const instructions: ViewRef = useRef(null);
  const scrollToPage = useScrollTo(page);
  const scrollToCard = useScrollTo(card);
  const { top } = useSafeAreaInsets();

  const scrollToStep = useEffectEvent(() => {
    const [pageBox, instructionsBox, barBox] = [page, instructions, bar].map((view) =>
      view.current?.getBoundingClientRect(),
    );
    if (!pageBox || !instructionsBox || !barBox) return;
    const bottomFromTop = top + space.sm + instructionsBox.bottom - pageBox.top;
    if (bottomFromTop <= barBox.top) scrollToPage();
    else scrollToCard();
  });
  useEffect(() => scrollToStep(), []);
  return { card, instructions };
}

import {
  type ComponentRef,
  createContext,
  type PropsWithChildren,
  type ReactNode,
  type RefObject,
  useContext,
  useLayoutEffect,
  useRef,
} from 'react';
import { View, type ViewStyle } from 'react-native';

/** What a part of a screen may ask of the screen around it. */
type ScreenScroll = {
  showBar(bar: ReactNode): void;
  /** How far down the page a part begins, wherever that is scrolled to. */
  placeOf(part: ComponentRef<typeof View>): number;
  scrollTo(part: ComponentRef<typeof View>): void;
  scrollBy(distance: number): void;
  /** Scrolls as far as it takes to see the whole part above the lower edge, or the keyboard. */
  bringUp(part: ComponentRef<typeof View>): void;
};

export const ScreenScrollContext = createContext<ScreenScroll | null>(null);

/** Puts into the bar below the screen, one under the other, what it is given anywhere on the screen. */
export function ScreenBar({ children }: PropsWithChildren) {
  const showBar = useContext(ScreenScrollContext)?.showBar;
  useLayoutEffect(() => {
    showBar?.(children);
    return () => showBar?.(null);
  }, [showBar, children]);
  return null;
}

/** Scrolls until a part of the screen stands at its top. */
export function useScrollTo(part: RefObject<ComponentRef<typeof View> | null>): () => void {
  const around = useContext(ScreenScrollContext);
  return () => {
    if (part.current) around?.scrollTo(part.current);
  };
}

/** For what answers a press: the lower edge of the screen, or a keyboard, may hide where it appears. */
export function ScrollIntoView({ children }: PropsWithChildren) {
  const bringUp = useContext(ScreenScrollContext)?.bringUp;
  const part = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    if (part.current) bringUp?.(part.current);
  }, [bringUp]);
  return <View ref={part}>{children}</View>;
}

/** Browsers keep some things in their place themselves, which would move these twice as far. */
const leftAlone = { overflowAnchor: 'none' } as ViewStyle;

type SteadyPartProps = PropsWithChildren<{ hasContentAbove: boolean }>;

/** When something comes or goes above it, this part of a screen stays under the finger. */
export function ScrollAnchor({ hasContentAbove, children }: SteadyPartProps) {
  const around = useContext(ScreenScrollContext);
  const part = useRef<ComponentRef<typeof View>>(null);
  const last = useRef({ place: 0, hasContentAbove });
  useLayoutEffect(() => {
    if (!around || !part.current) return;
    const place = around.placeOf(part.current);
    const moved = place - last.current.place;
    if (hasContentAbove !== last.current.hasContentAbove && moved !== 0) around.scrollBy(moved);
    last.current = { place, hasContentAbove };
  });
  return (
    <View ref={part} style={leftAlone}>
      {children}
    </View>
  );
}

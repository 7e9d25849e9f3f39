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

/** What `Screen` offers to its contents. */
type ScreenScroll = {
  showBar(bar: ReactNode): void;
  /** The position of an element in the content, regardless of the scroll position. */
  offsetOf(part: ComponentRef<typeof View>): number;
  scrollTo(part: ComponentRef<typeof View>): void;
  scrollBy(distance: number): void;
  /** Scrolls down until the whole element is visible above the lower edge or the keyboard. */
  reveal(part: ComponentRef<typeof View>): void;
};

export const ScreenScrollContext = createContext<ScreenScroll | null>(null);

/** Renders its children in the bar below the screen, from anywhere inside it. */
export function ScreenBar({ children }: PropsWithChildren) {
  const showBar = useContext(ScreenScrollContext)?.showBar;
  useLayoutEffect(() => {
    showBar?.(children);
    return () => showBar?.(null);
  }, [showBar, children]);
  return null;
}

/** Returns a function that scrolls an element to the top of the screen. */
export function useScrollTo(part: RefObject<ComponentRef<typeof View> | null>): () => void {
  const screen = useContext(ScreenScrollContext);
  return () => {
    if (part.current) screen?.scrollTo(part.current);
  };
}

/**
 * Scrolls its children into view when they appear, such as the result of a press near the lower
 * edge.
 */
export function ScrollIntoView({ children }: PropsWithChildren) {
  const reveal = useContext(ScreenScrollContext)?.reveal;
  const part = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    if (part.current) reveal?.(part.current);
  }, [reveal]);
  return <View ref={part}>{children}</View>;
}

/** Disables the browser's own scroll anchoring, which would add to this one. */
const withoutAnchoring = { overflowAnchor: 'none' } as ViewStyle;

type SteadyPartProps = PropsWithChildren<{ hasContentAbove: boolean }>;

/**
 * Keeps its children at the same place on the screen when content above them appears or disappears.
 */
export function ScrollAnchor({ hasContentAbove, children }: SteadyPartProps) {
  const screen = useContext(ScreenScrollContext);
  const part = useRef<ComponentRef<typeof View>>(null);
  const last = useRef({ offset: 0, hasContentAbove });
  useLayoutEffect(() => {
    if (!screen || !part.current) return;
    const offset = screen.offsetOf(part.current);
    const moved = offset - last.current.offset;
    if (hasContentAbove !== last.current.hasContentAbove && moved !== 0) screen.scrollBy(moved);
    last.current = { offset, hasContentAbove };
  });
  return (
    <View ref={part} style={withoutAnchoring}>
      {children}
    </View>
  );
}

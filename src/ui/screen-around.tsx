import {
  type ComponentRef,
  createContext,
  type PropsWithChildren,
  type ReactNode,
  type RefObject,
  useContext,
  useLayoutEffect,
} from 'react';
import type { View } from 'react-native';

/** What a part of a screen may ask of the screen around it. */
type ScreenAround = {
  showBar(bar: ReactNode): void;
  scrollTo(part: ComponentRef<typeof View>): void;
};

export const ScreenAroundContext = createContext<ScreenAround | null>(null);

/** Puts into the bar below the screen, one under the other, what it is given anywhere on the screen. */
export function ScreenBar({ children }: PropsWithChildren) {
  const showBar = useContext(ScreenAroundContext)?.showBar;
  useLayoutEffect(() => {
    showBar?.(children);
    return () => showBar?.(null);
  }, [showBar, children]);
  return null;
}

/** Scrolls until a part of the screen stands at its top. */
export function useScrollTo(part: RefObject<ComponentRef<typeof View> | null>): () => void {
  const around = useContext(ScreenAroundContext);
  return () => {
    if (part.current) around?.scrollTo(part.current);
  };
}

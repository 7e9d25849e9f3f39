import {
  type ComponentRef,
  type PropsWithChildren,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { View } from 'react-native';
import { useScrollTo } from '@/ui';

type ScrollHereProps = PropsWithChildren<{ isWanted: boolean }>;

/** Scrolls to its children when they first appear, but not when the tab is returned to. */
export function ScrollHere({ isWanted, children }: ScrollHereProps) {
  const box = useRef<ComponentRef<typeof View>>(null);
  const isPending = useRef(isWanted);
  const scrollHere = useEffectEvent(useScrollTo(box));
  useEffect(() => {
    if (isPending.current) scrollHere();
    isPending.current = false;
  }, []);
  return <View ref={box}>{children}</View>;
}

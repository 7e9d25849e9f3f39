import {
  type ComponentRef,
  type PropsWithChildren,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { View } from 'react-native';
import { useScrollTo } from '@/ui';

/** Whoever was sent here for this part of the page finds it at the top of the screen. */
export function ScrollTarget({ isTarget, children }: PropsWithChildren<{ isTarget: boolean }>) {
  const part = useRef<ComponentRef<typeof View>>(null);
  const scrollHere = useEffectEvent(useScrollTo(part));
  useEffect(() => {
    if (isTarget) scrollHere();
  }, [isTarget]);
  return <View ref={part}>{children}</View>;
}

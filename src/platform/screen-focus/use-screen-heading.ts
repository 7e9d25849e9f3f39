import {
  type ComponentRef,
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import type { Text } from 'react-native';
import type { ShowHeading } from './types';

export const HeadingContext = createContext<ShowHeading | null>(null);

/** For the text that names a screen. Of several on one screen, the first one does. */
export function useScreenHeading(title: string) {
  const heading = useRef<ComponentRef<typeof Text>>(null);
  const show = useContext(HeadingContext);
  // A greeting that changes with the hour is no new view.
  const appear = useEffectEvent(() => heading.current && show?.({ part: heading.current, title }));
  useEffect(() => appear() ?? undefined, []);
  return heading;
}

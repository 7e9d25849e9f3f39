import { type ComponentRef, createContext, useContext, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import type { ShowHeading } from './types';

export const HeadingContext = createContext<ShowHeading | null>(null);

/** The ref of a screen's heading. If a screen has several, the first one counts. */
export function useScreenHeading() {
  const heading = useRef<ComponentRef<typeof Text>>(null);
  const show = useContext(HeadingContext);
  useEffect(() => (heading.current ? show?.(heading.current) : undefined), [show]);
  return heading;
}

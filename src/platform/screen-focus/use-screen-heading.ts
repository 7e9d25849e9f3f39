import { type ComponentRef, createContext, useContext, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import type { ShowHeading } from './types';

export const HeadingContext = createContext<ShowHeading | null>(null);

/** For the text that names a screen. Of several on one screen, the first one does. */
export function useScreenHeading() {
  const heading = useRef<ComponentRef<typeof Text>>(null);
  const show = useContext(HeadingContext);
  useEffect(() => (heading.current ? show?.(heading.current) : undefined), [show]);
  return heading;
}

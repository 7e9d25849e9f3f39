import { type ComponentRef, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { system } from '@/platform/system';

/** For a text that answers a press: a screen reader goes on here. */
export function useFocusOnMount() {
  const text = useRef<ComponentRef<typeof Text>>(null);
  useEffect(() => {
    if (text.current) system.focusOn(text.current);
  }, []);
  return text;
}

import { type ComponentRef, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { system } from '@/platform/system';

/** Moves the screen reader's focus to a text when it appears, such as the result of a press. */
export function useFocusOnMount() {
  const text = useRef<ComponentRef<typeof Text>>(null);
  useEffect(() => {
    if (text.current) system.focusOn(text.current);
  }, []);
  return text;
}

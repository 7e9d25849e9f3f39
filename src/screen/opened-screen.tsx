import { useIsFocused } from 'expo-router';
import type { PropsWithChildren } from 'react';
import { ScreenFocus } from '@/platform/screen-focus';

/** Wraps each screen of a navigator: moves the screen reader to its heading when it opens. */
export function OpenedScreen({ children }: PropsWithChildren) {
  return <ScreenFocus isInFront={useIsFocused()}>{children}</ScreenFocus>;
}

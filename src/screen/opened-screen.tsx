import { useIsFocused } from 'expo-router';
import type { PropsWithChildren } from 'react';
import { ScreenFocus } from '@/platform/screen-focus';

/** Around each screen that has a heading of its own. */
export function OpenedScreen({ children }: PropsWithChildren) {
  return <ScreenFocus isInFront={useIsFocused()}>{children}</ScreenFocus>;
}

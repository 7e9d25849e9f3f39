import type { PropsWithChildren } from 'react';
import { I18nManager, View } from 'react-native';

/** Call before the first render: Android applies the layout direction to new views only. */
export function forceRightToLeft() {
  I18nManager.allowRTL(true);
  if (!I18nManager.isRTL) I18nManager.forceRTL(true);
}

/** Wraps the whole application. `forceRightToLeft` is enough on a phone. */
export function RightToLeft({ children }: PropsWithChildren) {
  return <View style={{ flex: 1 }}>{children}</View>;
}

import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** Around the whole application. A phone is told once, before anything is drawn. */
export function RightToLeft({ children }: PropsWithChildren) {
  return <View style={{ flex: 1 }}>{children}</View>;
}

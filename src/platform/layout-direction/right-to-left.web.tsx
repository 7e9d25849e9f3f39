import { createElement, type PropsWithChildren } from 'react';
import { View } from 'react-native';

/** A browser's views find start and end by the direction of the nearest one that names it. */
export function RightToLeft({ children }: PropsWithChildren) {
  return createElement(View, { dir: 'rtl', style: { flex: 1 } } as object, children);
}

import { createElement, type PropsWithChildren } from 'react';
import { View } from 'react-native';

export function forceRightToLeft() {
  document.documentElement.dir = 'rtl';
  document.documentElement.lang = 'he';
}

/** react-native-web resolves start and end by the nearest view that has a `dir`. */
export function RightToLeft({ children }: PropsWithChildren) {
  return createElement(View, { dir: 'rtl', style: { flex: 1 } } as object, children);
}

import type { PropsWithChildren } from 'react';

export function GestureRoot({ children }: PropsWithChildren) {
  return children;
}

import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { Screen } from '@/ui';

type SignInPageProps = { children: ReactNode; maxWidth?: number; scroll?: boolean };

/** Centres its short content vertically. */
export function SignInPage({ children, maxWidth = 640, scroll }: SignInPageProps) {
  const { height } = useWindowDimensions();
  return (
    <Screen
      maxWidth={maxWidth}
      scroll={scroll}
      contentStyle={{ minHeight: 0.92 * height, justifyContent: 'center' }}
    >
      {children}
    </Screen>
  );
}

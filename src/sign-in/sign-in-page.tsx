import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { Screen } from '@/ui';

type SignInPageProps = { children: ReactNode; maxWidth?: number };

/** Centres its short content vertically. */
export function SignInPage({ children, maxWidth = 640 }: SignInPageProps) {
  const { height } = useWindowDimensions();
  return (
    <Screen
      maxWidth={maxWidth}
      contentStyle={{ minHeight: 0.92 * height, justifyContent: 'center' }}
    >
      {children}
    </Screen>
  );
}

import { useEffect } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { SessionProvider } from '@/auth/session-provider';
import { useFontsSettled } from '@/platform/fonts';
import { InputRendering } from '@/platform/inputs';
import { forceRightToLeft, RightToLeft } from '@/platform/layout-direction';
import { splash } from '@/platform/splash';
import { AppProvider } from './app-provider';
import { RootStack } from './root-stack';
import { sessionHandover } from './session-handover';

/** Hides the splash screen when nothing else has, for instance because the database hangs. */
const LONGEST_SPLASH_MS = 4000;

forceRightToLeft();
splash.keep();

/** Root of the screen tree: fonts, layout direction, session, application state, navigation. */
export function RootLayout() {
  const fontsSettled = useFontsSettled();
  useEffect(() => {
    if (!fontsSettled) return;
    const timer = setTimeout(splash.hide, LONGEST_SPLASH_MS);
    return () => clearTimeout(timer);
  }, [fontsSettled]);

  if (!fontsSettled) return null;
  return (
    <SafeAreaProvider>
      <InputRendering />
      <RightToLeft>
        <SessionProvider handover={sessionHandover}>
          <AppProvider>
            <RootStack />
          </AppProvider>
        </SessionProvider>
      </RightToLeft>
    </SafeAreaProvider>
  );
}

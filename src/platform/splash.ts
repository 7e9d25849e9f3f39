import * as SplashScreen from 'expo-splash-screen';
import { logFailure } from './log-failure';

/** The splash screen, which covers the application until its first screen is drawn. */
export const splash = {
  keep: () =>
    void SplashScreen.preventAutoHideAsync().catch(logFailure('keeping the splash screen')),
  hide: () => void SplashScreen.hideAsync().catch(logFailure('hiding the splash screen')),
};

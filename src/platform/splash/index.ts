/*
 * Keeps the splash screen up or takes it down on request, and swallows the rejection of either
 * call, so callers have nothing to handle.
 */
import * as SplashScreen from 'expo-splash-screen';
import type { Splash } from './types';

const ignore = () => undefined;

export const splash: Splash = {
  keep: () => void SplashScreen.preventAutoHideAsync().catch(ignore),
  hide: () => void SplashScreen.hideAsync().catch(ignore),
};

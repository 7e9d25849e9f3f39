import { type Href, useRouter } from 'expo-router';
import { useApp } from './use-app';

/** Opened while signed out in place of the screens that are closed then. */
export const SIGN_IN = '/login';

/** Opens a screen that needs an account. The router ignores such a press while signed out. */
export function useOpenOwn(): (href: Href) => void {
  const { isDemo } = useApp().session;
  const router = useRouter();
  return (href) => router.push(isDemo ? SIGN_IN : href);
}

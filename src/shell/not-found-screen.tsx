import { Redirect } from 'expo-router';
import { useSession } from '@/auth/use-session';

/** Redirects an unknown address, such as an old link, to the first screen. */
export function NotFoundScreen() {
  const { status } = useSession();
  return <Redirect href={status === 'signedIn' ? '/' : '/login'} />;
}

import { Redirect } from 'expo-router';
import { useSession } from '@/auth/use-session';

/** An address from an old link, or from somebody's fingers, leads to the first screen. */
export function NotFoundScreen() {
  const { status } = useSession();
  return <Redirect href={status === 'signedIn' ? '/' : '/login'} />;
}

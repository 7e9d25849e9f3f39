import { useSession } from '@/auth/use-session';
import { Button, Screen, StateView } from '@/ui';
import { useApp } from './use-app';

/** Shown where a feature has no screen yet. */
export function UnbuiltScreen() {
  const { strings } = useApp();
  return (
    <Screen>
      <StateView state="empty" title={strings.states.emptyTitle} />
    </Screen>
  );
}

/** Until there are settings, this is the way out of an account. */
export function UnbuiltProfileScreen() {
  const { strings } = useApp();
  const { signOut } = useSession();
  return (
    <Screen>
      <StateView state="empty" title={strings.states.emptyTitle} />
      <Button label={strings.settings.signOut} variant="secondary" onPress={signOut} />
    </Screen>
  );
}

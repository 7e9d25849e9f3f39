import { Screen, StateView } from '@/ui';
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

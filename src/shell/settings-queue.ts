import { ACCOUNT_TRANSITION } from '@/auth/signed-in-account';
import { oneAtATime } from '@/platform/in-turn';
import type { AppSettings } from '@/store/settings';

type Transform = (settings: AppSettings) => AppSettings;

export type SettingsUpdater = (transform: Transform, isCurrent?: () => boolean) => Promise<void>;

/**
 * Changes of the settings run one after another, each from what the one before it left, also when
 * that one belonged to somebody else. `apply` learns whether the change is still to be seen.
 */
export function createSettingsUpdateQueue(
  getCurrent: () => AppSettings,
  persist: (settings: AppSettings) => Promise<void>,
  apply: (settings: AppSettings, visible: boolean) => void,
): SettingsUpdater {
  const inTurn = oneAtATime();

  return (transform, isCurrent = () => true) =>
    inTurn(async () => {
      if (!isCurrent()) throw new Error(ACCOUNT_TRANSITION);
      const next = transform(getCurrent());
      await persist(next);
      const visible = isCurrent();
      apply(next, visible);
      if (!visible) throw new Error(ACCOUNT_TRANSITION);
    });
}

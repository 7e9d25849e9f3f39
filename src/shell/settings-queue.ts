import { ACCOUNT_TRANSITION } from '@/auth/signed-in-account';
import { oneAtATime } from '@/platform/in-turn';
import type { AppSettings } from '@/store/settings';

type Transform = (settings: AppSettings) => AppSettings;

export type SettingsUpdater = (transform: Transform, isCurrent?: () => boolean) => Promise<void>;

/** Applies settings only once they are stored. */
export async function persistSettings(
  settings: AppSettings,
  persist: (settings: AppSettings) => Promise<void>,
  apply: (settings: AppSettings) => void,
): Promise<void> {
  await persist(settings);
  apply(settings);
}

/**
 * Runs changes of the settings one at a time, each on the result of the one before, also when that
 * was made for another owner. `apply` learns whether that owner is still the current one.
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
      await persistSettings(transform(getCurrent()), persist, (next) => apply(next, isCurrent()));
      if (!isCurrent()) throw new Error(ACCOUNT_TRANSITION);
    });
}

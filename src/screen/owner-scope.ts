import type { DateKey } from '@/store/days';
import type { AppSettings } from '@/store/settings';
import type { Store } from '@/store/types';

/**
 * Whose record is open. Every feature that keeps a part of the application's state receives it, and
 * starts again for another owner.
 */
export type OwnerScope = {
  store: Store;
  ownerId: string;
  isDemo: boolean;
  /** The owner, once their own profile has loaded; null for the example owner. */
  accountOwnerId: string | null;
  /** False as soon as another owner's record is open: to be asked after every wait. */
  isOpen(): boolean;
  ready: boolean;
  timeZone: string;
  today: DateKey;
  settings: AppSettings;
  /** Rises with every change of data. */
  version: number;
  stepsTarget: number;
  updateSettings(patch: Partial<AppSettings>): Promise<void>;
};

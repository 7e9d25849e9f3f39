import type { DateKey } from '@/store/days';
import type { AppSettings, SettingsPatch } from '@/store/settings';
import type { Store } from '@/store/types';

/**
 * The owner whose record is open, as `OwnerProvider` hands it to each feature's hook. The hooks are
 * remounted for another owner.
 */
export type OwnerScope = {
  store: Store;
  ownerId: string;
  isDemo: boolean;
  /**
   * Aborted once this record is closed or being deleted: check it after every `await`. After a failed
   * deletion the record goes on with a new signal, so what outlives a render reads it at each use.
   */
  signal: AbortSignal;
  /** Background work may run: the record has loaded, is set up and is not being deleted. */
  isEnabled: boolean;
  timeZone: string;
  today: DateKey;
  settings: AppSettings;
  /** Incremented with every change of data. */
  version: number;
  stepsTarget: number;
  updateSettings(patch: SettingsPatch): Promise<void>;
};

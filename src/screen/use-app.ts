import { createContext, useContext } from 'react';
import type { AiProvider } from '@/ai/ai-provider';
import type { ProgressState } from '@/groups/progress/use-progress-upload';
import type { SharingState } from '@/groups/sharing/use-group-sharing';
import type { Strings } from '@/i18n/he';
import type { TonightState } from '@/sleep/tonight/use-tonight';
import type { StepsState } from '@/steps/use-steps';
import type { DateKey } from '@/store/days';
import type { AppSettings, SettingsPatch } from '@/store/settings';
import type { ProfileRow } from '@/store/tables/profile';
import type { Store } from '@/store/types';
import type { SupplementReminders } from '@/supplements/use-supplement-reminders';

/** The owner whose record the screens show; not the sign-in session. */
type OwnerIdentity = { ownerId: string; groupId: string; isDemo: boolean };

/** State that all screens share: the open record, and what the features' hooks contribute. */
export type AppContextValue = StepsState &
  SupplementReminders &
  SharingState &
  ProgressState & {
    tonight: TonightState;
    /** Requests the permission for the notification that logs cigarettes and water, if it is missing. */
    enableSmokingNotification(): Promise<'granted' | 'denied' | 'unsupported'>;
    /** The store is open and the current owner's profile has loaded. */
    ready: boolean;
    needsOnboarding: boolean;
    profileLoadFailed: boolean;
    store: Store;
    session: OwnerIdentity;
    profile: ProfileRow | null;
    settings: AppSettings;
    /** In the language of the settings. Not used by a screen yet: all read `he`. */
    strings: Strings;
    timeZone: string;
    today: DateKey;
    ai: AiProvider;
    /** Incremented with every change of data: for `refreshOn` of `useAsyncData`. */
    version: number;
    /** Increments `version` after a change outside the tables, such as that of a permission. */
    refresh(): void;
    /** Aborted once this record is closed or being deleted: for work that may outlive its screen. */
    signal: AbortSignal;
    updateSettings(patch: SettingsPatch): Promise<void>;
    forgetOwnerSettings(ownerId: string, isCurrent?: () => boolean): Promise<void>;
    /** Stops all background work for the open record until the returned function is called. */
    beginDeletion(): (isDeleted: boolean) => void;
    reloadProfile(): Promise<void>;
    stepsTarget: number;
    stepsTargetIsPersonal: boolean;
    plannedWorkoutId: string | null;
  };

export const AppContext = createContext<AppContextValue | null>(null);

export function useApp(): AppContextValue {
  const app = useContext(AppContext);
  if (!app) throw new Error('useApp חייב להיות בתוך AppProvider');
  return app;
}

import { createContext, useContext } from 'react';
import type { ProgressPushResult } from '@/groups/progress-types';
import type { HealthAdapter, HealthStatus, PermissionWord, StepSourceState } from '@/health/types';
import type { Strings } from '@/i18n/he';
import type { AiProvider } from '@/nutrition/ai-provider';
import type { DateKey } from '@/store/days';
import type { ProfileRow } from '@/store/rows';
import type { AndroidStepSource, AppSettings } from '@/store/settings';
import type { Store } from '@/store/types';

/** Whose record the screens show; not the sign-in session. */
export type OwnerIdentity = { ownerId: string; groupId: string; isDemo: boolean };

type NotificationAnswer = 'granted' | 'denied' | 'unsupported';

export type AppContextValue = {
  /** The store is open and the current owner's profile has loaded. */
  ready: boolean;
  needsOnboarding: boolean;
  profileLoadFailed: boolean;
  store: Store;
  session: OwnerIdentity;
  profile: ProfileRow | null;
  settings: AppSettings;
  strings: Strings;
  timeZone: string;
  today: DateKey;
  health: HealthAdapter;
  healthStatus: HealthStatus | null;
  ai: AiProvider;
  /** Rises with every change of data; screens reload when it does. */
  version: number;
  refresh(): void;
  refreshGroups(): void;
  groupSharingVersion: number;
  syncGroupSharing(): Promise<void>;
  updateSettings(patch: Partial<AppSettings>): Promise<void>;
  forgetOwnerSettings(ownerId: string, isCurrent?: () => boolean): Promise<void>;
  selectAndroidStepSource(source: AndroidStepSource): Promise<void>;
  reloadProfile(): Promise<void>;
  /** False when the steps could not be read or stored. */
  syncHealth(options?: { todayOnly?: boolean }): Promise<boolean>;
  connectHealthSource(): Promise<PermissionWord>;
  enableStepsNotification(): Promise<NotificationAnswer>;
  enableSmokingNotification(): Promise<NotificationAnswer>;
  stepSource: StepSourceState;
  startStepCounting(): Promise<boolean>;
  stopStepCounting(isCurrent?: () => boolean): Promise<void>;
  setWalkMode(on: boolean): boolean;
  stepsTarget: number;
  stepsTargetIsPersonal: boolean;
  plannedWorkoutId: string | null;
  progressSync: ProgressPushResult | null;
  syncProgress(options?: { force?: boolean }): Promise<void>;
};

export const AppContext = createContext<AppContextValue | null>(null);

export function useApp(): AppContextValue {
  const app = useContext(AppContext);
  if (!app) throw new Error('useApp חייב להיות בתוך AppProvider');
  return app;
}

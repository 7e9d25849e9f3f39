import { type PropsWithChildren, useState } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import type { AiProvider } from '@/ai/ai-provider';
import { accountUser } from '@/api/account-schemas';
import { SessionContext, type SessionContextValue } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { AppContext, type AppContextValue } from '@/screen/use-app';
import { useRecordVersion } from '@/screen/use-record-version';
import { INITIAL_TONIGHT } from '@/sleep/tonight/tonight';
import { resolveAndroidStepSource, STEP_SOURCES } from '@/steps/sources/step-sources';
import { type HealthAdapter, IDLE_STEP_SOURCE } from '@/steps/types';
import { DEFAULT_TIMEZONE, dateKeyOf } from '@/store/days';
import { DEFAULT_SETTINGS } from '@/store/settings';
import type { Store } from '@/store/types';
import { ThemeProvider } from '@/ui/theme';

/** A stand-in that throws when it is used, naming the value that the test has to provide. */
function missing<T extends object>(name: string): T {
  return new Proxy({} as T, {
    get(_, key) {
      if (typeof key === 'symbol' || key === 'then' || key === '$$typeof') return undefined;
      throw new Error(`${name}.${key} was read, but the test provides no ${name}`);
    },
  });
}

const nothing = async () => undefined;

const TONIGHT = {
  ...INITIAL_TONIGHT,
  start: nothing,
  finish: nothing,
  cancel: nothing,
  dismissAlarm: nothing,
  snoozeAlarm: nothing,
  followSavedAlarms: nothing,
  refresh: nothing,
  analyzeRecordings: nothing,
  resumeMeasuring: nothing,
  resumeRecording: nothing,
  noteReadiness: () => undefined,
  sound: { isOn: true, isSaving: false, hasFailed: false, change: nothing, retry: nothing },
};

/** The application's state with test defaults. */
export function testApp(overrides: Partial<AppContextValue> = {}): AppContextValue {
  return {
    ready: true,
    needsOnboarding: false,
    profileLoadFailed: false,
    store: missing<Store>('store'),
    session: { ownerId: 'owner-1', groupId: '', isDemo: false },
    profile: null,
    settings: DEFAULT_SETTINGS,
    strings: he,
    timeZone: DEFAULT_TIMEZONE,
    today: dateKeyOf(new Date()),
    health: missing<HealthAdapter>('health'),
    healthStatus: null,
    tonight: TONIGHT,
    enableSmokingNotification: async () => 'granted',
    enableStepsNotification: async () => 'granted',
    ai: missing<AiProvider>('ai'),
    version: 0,
    refresh: () => undefined,
    signal: new AbortController().signal,
    refreshGroups: () => undefined,
    groupSharingVersion: 0,
    syncGroupSharing: nothing,
    endGroupSharing: nothing,
    savedSharing: {},
    setSavedSharing: () => undefined,
    updateSettings: nothing,
    forgetOwnerSettings: nothing,
    beginDeletion: () => () => undefined,
    selectAndroidStepSource: nothing,
    reloadProfile: nothing,
    syncHealth: async () => true,
    connectHealthSource: async () => 'not-applicable',
    chosenStepSource: resolveAndroidStepSource(undefined),
    stepSources: STEP_SOURCES,
    stepSource: IDLE_STEP_SOURCE,
    startStepCounting: async () => false,
    stopStepCounting: nothing,
    setWalkMode: () => false,
    stepsTarget: 8000,
    stepsTargetIsPersonal: false,
    planSupplementReminders: async () => 'scheduled',
    plannedWorkoutId: null,
    progressSync: null,
    syncProgress: async () => true,
    ...overrides,
  };
}

export function testSession(overrides: Partial<SessionContextValue> = {}): SessionContextValue {
  return {
    status: 'signedIn',
    user: accountUser.parse({ id: 'owner-1' }),
    loginMethods: [],
    serverSession: null,
    offline: false,
    error: null,
    tokenPersisted: true,
    accountConfirmed: true,
    signIn: nothing,
    signOut: nothing,
    refresh: nothing,
    ...overrides,
  };
}

type TestProps = PropsWithChildren<{
  app?: Partial<AppContextValue>;
  session?: Partial<SessionContextValue>;
}>;

const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };

/**
 * Provides all contexts that screens use, without starting the application. Writes cause reloads.
 */
export function TestApp({ app, session, children }: TestProps) {
  const { ownerId } = testApp(app).session;
  const [savedSharing, setSavedSharing] = useState({});
  const value = testApp({
    ...useRecordVersion(ownerId),
    savedSharing,
    setSavedSharing,
    ...app,
  });
  const { theme, textScale, reduceMotion } = value.settings;
  return (
    <SafeAreaInsetsContext value={NO_INSETS}>
      <SessionContext value={testSession(session)}>
        <AppContext value={value}>
          <ThemeProvider preference={theme} textScale={textScale} reduceMotion={reduceMotion}>
            {children}
          </ThemeProvider>
        </AppContext>
      </SessionContext>
    </SafeAreaInsetsContext>
  );
}

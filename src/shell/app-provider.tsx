import { type PropsWithChildren, useCallback, useMemo, useReducer, useState } from 'react';
import { useSession } from '@/auth/use-session';
import { createHealthAdapter } from '@/health/create-adapter';
import { pickDailyWorkout } from '@/health/daily-workout';
import { resolveAndroidStepSource } from '@/health/step-source-choice';
import { DEFAULT_STEPS_TARGET } from '@/health/steps-target';
import {
  type HealthAdapter,
  type HealthStatus,
  IDLE_STEP_SOURCE,
  type StepSourceState,
} from '@/health/types';
import { getStrings } from '@/i18n/languages';
import { createAiProvider } from '@/nutrition/ai-client';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { DEMO_TODAY_WORKOUT_ID } from '@/store/demo';
import type { AppSettings } from '@/store/settings';
import type { Store } from '@/store/types';
import { EXERCISES } from '@/workouts/catalogue';
import { useBackgroundWork } from './background';
import { resolveOwnerProfile, withAccountAvatar } from './owner-profile';
import { settingsWithOwnerPatch, settingsWithoutOwner } from './owner-settings';
import { StartFailure } from './start-failure';
import { createStepsControl, type StepsOwner } from './steps-control';
import { useAccountGroup } from './use-account-group';
import { AppContext, type AppContextValue } from './use-app';
import { useLatest } from './use-latest';
import { useOpenedStore } from './use-opened-store';
import { useOwnerData } from './use-owner-data';
import { useOwnerIdentity } from './use-owner-identity';
import { useSettings } from './use-settings';
import { useToday } from './use-today';

const WORKOUT_IDS = EXERCISES.map(({ id }) => id);
const DONE = async () => undefined;

/** Opens the record. Nothing below is drawn before it is open. */
export function AppProvider({ children }: PropsWithChildren) {
  const { status } = useSession();
  const [store, setStore] = useState<Store | null>(null);
  const settings = useSettings(store);
  const { opening, retry } = useOpenedStore(status, setStore, settings.lay);

  if (opening.kind === 'failed') return <StartFailure reason={opening.reason} onRetry={retry} />;
  if (!store || opening.kind === 'opening') return null;
  return (
    <OpenedApp store={store} settings={settings}>
      {children}
    </OpenedApp>
  );
}

type OpenedAppProps = PropsWithChildren<{
  store: Store;
  settings: ReturnType<typeof useSettings>;
}>;

function OpenedApp({ store, settings: { settings, change }, children }: OpenedAppProps) {
  const { status, user, offline } = useSession();
  const accountId = status === 'signedIn' && user ? user.id : null;
  const { groupId, refreshGroups } = useAccountGroup(accountId, offline);
  const session = useOwnerIdentity({ status, user }, groupId);
  const { ownerId, isDemo } = session;

  const [version, refresh] = useReducer((count: number) => count + 1, 0);
  const { load, target, profileLoadFailed, reloadProfile } = useOwnerData(store, ownerId, version);
  const owner = resolveOwnerProfile(load, ownerId, true, isDemo);
  const { ready, needsOnboarding } = owner;
  const account = status === 'signedIn' ? user : null;
  const profile = useMemo(
    () => withAccountAvatar(owner.profile, account),
    [owner.profile, account],
  );
  const accountOwnerId = ready && accountId === ownerId && profile ? ownerId : null;

  const timeZone = profile?.timezone || DEFAULT_TIMEZONE;
  const today = useToday(timeZone);
  const strings = getStrings(settings.language);

  const androidSource = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[ownerId]);
  const adapter = useMemo(
    () => createHealthAdapter(isDemo ? 'demo' : 'auto', { ownerId, timeZone, androidSource }),
    [isDemo, ownerId, timeZone, androidSource],
  );
  const [read, setRead] = useState<{ adapter: HealthAdapter; status: HealthStatus } | null>(null);
  const healthStatus = read?.adapter === adapter ? read.status : null;
  const [stepSource, showSource] = useState<StepSourceState>(IDLE_STEP_SOURCE);

  const now = useLatest<StepsOwner>({
    store,
    ownerId,
    isDemo,
    accountOwnerId,
    timeZone,
    adapter,
    settings,
  });

  const updateSettings = useCallback(
    (patch: Partial<AppSettings>) => {
      const writer = now().ownerId;
      return change(
        (current) => settingsWithOwnerPatch(current, patch, writer),
        () => now().ownerId === writer,
      );
    },
    [change, now],
  );
  const forgetOwnerSettings = useCallback(
    (forgotten: string, isCurrent?: () => boolean) =>
      change((current) => ({ ...current, ...settingsWithoutOwner(current, forgotten) }), isCurrent),
    [change],
  );

  const ai = useMemo(() => {
    const isCurrent = () => now().ownerId === ownerId && now().isDemo === isDemo;
    return createAiProvider(isDemo ? 'demo' : 'auto', undefined, { ownerId, isCurrent });
  }, [isDemo, ownerId, now]);

  const steps = useMemo(
    () =>
      createStepsControl({
        now,
        showStatus: (from, found) => {
          if (now().adapter === from) setRead({ adapter: from, status: found });
        },
        showSource,
        refresh,
        updateSettings,
      }),
    [now, updateSettings],
  );

  useBackgroundWork({
    ...now(),
    ready,
    sessionStatus: status,
    healthStatus,
    stepsTarget: target.value,
    version,
    today,
    steps,
  });

  const value = useMemo<AppContextValue>(
    () => ({
      ready,
      needsOnboarding,
      profileLoadFailed,
      store,
      session,
      profile,
      settings,
      strings,
      timeZone,
      today,
      health: adapter,
      healthStatus,
      ai,
      version,
      refresh,
      refreshGroups,
      groupSharingVersion: 0,
      syncGroupSharing: DONE,
      updateSettings,
      forgetOwnerSettings,
      selectAndroidStepSource: steps.selectAndroidStepSource,
      reloadProfile,
      syncHealth: steps.syncHealth,
      connectHealthSource: steps.connectHealthSource,
      enableStepsNotification: steps.enableStepsNotification,
      enableSmokingNotification: async () => 'unsupported',
      stepSource,
      startStepCounting: steps.startStepCounting,
      stopStepCounting: steps.stopStepCounting,
      setWalkMode: steps.setWalkMode,
      stepsTarget: isDemo ? DEFAULT_STEPS_TARGET : target.value,
      stepsTargetIsPersonal: isDemo || target.personal,
      plannedWorkoutId: isDemo
        ? DEMO_TODAY_WORKOUT_ID
        : pickDailyWorkout(WORKOUT_IDS, ownerId, today),
      progressSync: null,
      syncProgress: DONE,
    }),
    [
      ready,
      needsOnboarding,
      profileLoadFailed,
      store,
      session,
      profile,
      settings,
      strings,
      timeZone,
      today,
      adapter,
      healthStatus,
      ai,
      version,
      refreshGroups,
      updateSettings,
      forgetOwnerSettings,
      steps,
      reloadProfile,
      stepSource,
      isDemo,
      target,
      ownerId,
    ],
  );
  return <AppContext value={value}>{children}</AppContext>;
}

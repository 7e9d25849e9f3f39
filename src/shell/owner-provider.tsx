import { type PropsWithChildren, useCallback, useState } from 'react';
import { createAiProvider } from '@/ai/ai-client';
import { useSession } from '@/auth/use-session';
import { useProgressUpload } from '@/groups/progress/use-progress-upload';
import { useGroupSharing } from '@/groups/sharing/use-group-sharing';
import { getStrings } from '@/i18n/languages';
import { hasActiveSmokerProfile } from '@/profile/smoking-status';
import { requestSmokingNotificationPermission } from '@/quick-actions/quick-action-notification';
import { useQuickActions } from '@/quick-actions/use-quick-actions';
import { useIsFirstScreenShown } from '@/screen/first-screen';
import type { OwnerScope } from '@/screen/owner-scope';
import { AppContext, type AppContextValue } from '@/screen/use-app';
import { useLatest } from '@/screen/use-latest';
import { useRecordVersion } from '@/screen/use-record-version';
import { useWakeAlarms } from '@/sleep/alarm/use-wake-alarms';
import { useRecordingPruning } from '@/sleep/sound/use-recording-pruning';
import { useTonight } from '@/sleep/tonight/use-tonight';
import { resolveStepsTarget } from '@/steps/steps-target';
import { useSteps } from '@/steps/use-steps';
import { timeZoneOfPhone } from '@/store/days';
import { DEMO_GROUP_ID, DEMO_TODAY_WORKOUT_ID } from '@/store/demo';
import { storeSession } from '@/store/owner-lock';
import { settingsFor, settingsWithOwnerPatch } from '@/store/owner-settings';
import type { AppSettings, SettingsPatch } from '@/store/settings';
import type { Store } from '@/store/types';
import { useSupplementReminders } from '@/supplements/use-supplement-reminders';
import { plannedWorkoutOf } from '@/workouts/daily-workout';
import { resolveOwnerProfile, withAccountAvatar } from './owner-profile';
import type { SettingsUpdater } from './settings-queue';
import { useOwnerData } from './use-owner-data';
import { useRecordDeletion } from './use-record-deletion';
import { useToday } from './use-today';

type OwnerProviderProps = PropsWithChildren<{
  store: Store;
  settings: AppSettings;
  change: SettingsUpdater;
  forgetOwnerSettings: AppContextValue['forgetOwnerSettings'];
  ownerId: string;
  isDemo: boolean;
  /** Remounts this provider, after the record was deleted. */
  restart(): void;
}>;

/**
 * Provides `useApp()`: composes the state of one owner from the hooks of the features. Remounted
 * for another owner, so that no state passes from one to the next.
 */
export function OwnerProvider(props: OwnerProviderProps) {
  const { change, forgetOwnerSettings, ownerId, isDemo, restart, children } = props;
  const settings = settingsFor(props.settings, ownerId);
  const { user } = useSession();
  const [store] = useState(() => storeSession(props.store));
  const { signal, isDeleting, beginDeletion } = useRecordDeletion(restart);
  const { version, refresh } = useRecordVersion(ownerId);
  const { data, failed, reloadProfile } = useOwnerData(store, ownerId, version);
  const own = resolveOwnerProfile(data, ownerId, isDemo);
  const { ready } = own;
  const target = data?.target ?? resolveStepsTarget([]);
  const profile = withAccountAvatar(own.profile, user?.avatarUrl ?? null);
  const timeZone = profile?.timezone || timeZoneOfPhone();
  const today = useToday(timeZone);

  const updateSettings = useCallback(
    (patch: SettingsPatch) =>
      change(
        (known) => settingsWithOwnerPatch(known, patch, ownerId),
        () => !signal.aborted,
      ),
    [change, ownerId, signal],
  );
  const latestSignal = useLatest(signal);
  const [ai] = useState(() =>
    createAiProvider(isDemo ? 'demo' : 'auto', undefined, {
      ownerId,
      isCurrent: () => !latestSignal().aborted,
    }),
  );

  const scope: OwnerScope = {
    store,
    ownerId,
    isDemo,
    signal,
    // No background work before onboarding: it would write day plans without a profile.
    isEnabled: ready && !isDeleting && (isDemo || profile !== null),
    timeZone,
    today,
    settings,
    version,
    stepsTarget: target.value,
    updateSettings,
  };
  const steps = useSteps(scope);
  const tonight = useTonight(scope);

  const isFirstScreenShown = useIsFirstScreenShown(ready);
  const backgroundScope = { ...scope, isEnabled: isFirstScreenShown && scope.isEnabled };
  useQuickActions(backgroundScope, hasActiveSmokerProfile(profile, ownerId, isDemo));
  useWakeAlarms(backgroundScope);
  useRecordingPruning(backgroundScope);
  const reminders = useSupplementReminders(backgroundScope);
  // Also without a profile: after a deletion, groups must not go on seeing what was deleted.
  const canShare = isFirstScreenShown && ready && !isDemo && !isDeleting;
  const { groupId, ...sharing } = useGroupSharing({
    ...scope,
    sharingOwnerId: canShare ? ownerId : null,
  });
  const progress = useProgressUpload(backgroundScope);

  const session = { ownerId, groupId: isDemo ? DEMO_GROUP_ID : groupId, isDemo };

  const value: AppContextValue = {
    ...steps,
    ...reminders,
    ...sharing,
    ...progress,
    tonight,
    enableSmokingNotification: async () =>
      (await requestSmokingNotificationPermission()) ? 'granted' : 'denied',
    ready,
    // Without a profile in a temporary store, the account may still have one in its database.
    needsOnboarding: own.needsOnboarding && store.keepsRecords,
    profileLoadFailed: failed,
    store,
    session,
    profile,
    settings,
    strings: getStrings(settings.language),
    timeZone,
    today,
    ai,
    version,
    refresh,
    signal,
    updateSettings,
    forgetOwnerSettings,
    beginDeletion,
    reloadProfile,
    stepsTarget: target.value,
    stepsTargetIsPersonal: target.personal,
    plannedWorkoutId: isDemo ? DEMO_TODAY_WORKOUT_ID : plannedWorkoutOf(ownerId, today),
  };
  return <AppContext value={value}>{children}</AppContext>;
}

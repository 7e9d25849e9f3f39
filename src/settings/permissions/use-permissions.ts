import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { appState } from '@/platform/app-state';
import { system } from '@/platform/system';
import { useApp } from '@/shell/use-app';
import { type DevicePermissionKind, requestDevicePermission } from '../device-permissions';
import { usePermissionAction } from './use-permission-action';
import { usePermissionReadings } from './use-permission-readings';
import { useScreenTimeSetup } from './use-screen-time-setup';
import { useStepsSource } from './use-steps-source';

/** Everything the phone has to allow, and the sources it connects; one change at a time. */
export function usePermissions() {
  const { profile, session, needsOnboarding, syncHealth } = useApp();
  const { busy, run } = usePermissionAction();
  const { states, readAll, putAnswer } = usePermissionReadings();
  const isProfileReady = profile?.ownerId === session.ownerId && !needsOnboarding;
  const steps = useStepsSource({ run, readAll, isProfileReady, activity: states.activity });
  const screenTime = useScreenTimeSetup({ run, readAll });

  const refreshToday = () => {
    if (isProfileReady) void syncHealth({ todayOnly: true });
  };
  const onFocus = useEffectEvent(() => {
    void readAll();
    refreshToday();
  });
  // What was allowed on a page of the phone's settings shows only on the way back.
  const onReturn = useEffectEvent(() => {
    void screenTime.recheck();
    refreshToday();
  });
  useFocusEffect(useCallback(() => onFocus(), []));
  useEffect(
    () =>
      appState.subscribe((state) => {
        if (state === 'active') onReturn();
      }),
    [],
  );

  const ask = (kind: DevicePermissionKind) =>
    run(kind, async () => {
      const state = await requestDevicePermission(kind);
      putAnswer(kind, state);
      if (kind === 'activity' && state === 'granted') refreshToday();
    });

  return {
    states,
    busy,
    run,
    steps,
    screenTime,
    refresh: () => void readAll(),
    /** The phone asks no second time; then its settings are the only way. */
    async allow(kind: DevicePermissionKind) {
      if (states[kind] !== 'blocked') return ask(kind);
      if (busy) return;
      await system.openApplicationSettings().catch(() => putAnswer(kind, 'unavailable'));
    },
  };
}

export type Permissions = ReturnType<typeof usePermissions>;

export function openApplicationSettings() {
  system.openApplicationSettings().catch(() => undefined);
}

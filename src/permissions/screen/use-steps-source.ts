import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import type { StepSource } from '@/steps/sources/step-sources';
import { addDays } from '@/store/days';
import { hasRecentHealthConnectSteps } from '../recent-steps';
import { isSourceUnavailable, stepsState } from './steps-connection';
import type { RunPermissionAction } from './use-permissions';
import type { PhonePermissions, ShownState } from './use-phone-permissions';

type Options = Pick<PhonePermissions, 'read'> & {
  run: RunPermissionAction;
  activity: ShownState;
};

export function useStepsSource({ run, read, activity }: Options) {
  const app = useApp();
  const { healthStatus: status, chosenStepSource: source } = app;
  const [failure, setFailure] = useState<'choice' | 'connection' | null>(null);
  const isProfileReady = app.profile !== null;
  const hasHealthConnectSteps = useRecentHealthConnectSteps(
    source.id === 'health-connect' && isProfileReady,
  );

  /** Imports today's steps, which also updates the state of the source. */
  const count = async () => isProfileReady && app.syncHealth({ todayOnly: true });
  useAsyncData(count, [isProfileReady], { refreshOn: [useFocusCount()] });

  const connectSource = async () =>
    source.countsItself ? app.startStepCounting() : (await app.connectHealthSource()) === 'granted';

  return {
    source,
    status,
    state: stepsState({ source, status, activity }),
    isUnavailable: isSourceUnavailable(status),
    isProfileReady,
    /** Connected, but without steps in the last week. */
    isEmpty: status?.isLiveConnection === true && hasHealthConnectSteps === false,
    failure,
    count,
    choose({ id }: StepSource) {
      if (id === source.id) return;
      void run('source', async () => {
        setFailure(null);
        await app.selectAndroidStepSource(id).catch(() => setFailure('choice'));
      });
    },
    connect: () =>
      run('activity', async () => {
        setFailure(null);
        if (!(await connectSource().catch(() => false))) setFailure('connection');
        await read();
      }),
  };
}

/** Whether Health Connect has returned steps lately. Null while loading or if not enabled. */
function useRecentHealthConnectSteps(isEnabled: boolean): boolean | null {
  const { store, session, today, version } = useApp();
  const { ownerId } = session;
  const { data, error } = useAsyncData(
    async () => {
      if (!isEnabled) return null;
      const rows = await store.all('health_sample', {
        where: { ownerId, metric: 'steps' },
        between: { column: 'startAt', from: addDays(today, -8), to: addDays(today, 2) },
      });
      return hasRecentHealthConnectSteps(rows, ownerId);
    },
    [isEnabled],
    { refreshOn: [version, today] },
  );
  return isEnabled && !error ? data : null;
}

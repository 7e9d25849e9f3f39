import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import type { StepSource } from '@/steps/sources/step-sources';
import { addDays } from '@/store/days';
import { hasRecentHealthConnectSteps } from '../recent-steps';
import { isSourceUnavailable, stepsState } from './steps-connection';
import type { RunPermissionAction } from './use-permissions';
import type { ShownState } from './use-phone-permissions';

type Parts = { run: RunPermissionAction; refresh: () => void; activity: ShownState };

export function useStepsSource({ run, refresh, activity }: Parts) {
  const app = useApp();
  const { healthStatus: status, chosenStepSource: source } = app;
  const [trouble, setTrouble] = useState<'choice' | 'connection' | null>(null);
  const isProfileReady = app.profile !== null;
  const hasHealthConnectSteps = useRecentHealthConnectSteps(
    source.id === 'health-connect' && isProfileReady,
  );

  /** Only a count tells whether the source works. */
  const count = async () => isProfileReady && app.syncHealth({ todayOnly: true });
  useAsyncData(count, [isProfileReady], [useFocusCount()]);

  const works = async () =>
    source.countsItself ? app.startStepCounting() : (await app.connectHealthSource()) === 'granted';

  return {
    source,
    status,
    state: stepsState({ source, status, activity }),
    isUnavailable: isSourceUnavailable(status),
    isProfileReady,
    /** Connected, but with nothing to tell. */
    isEmpty: status?.isLiveConnection === true && hasHealthConnectSteps === false,
    trouble,
    count,
    choose({ id }: StepSource) {
      if (id === source.id) return;
      void run('source', async () => {
        setTrouble(null);
        await app.selectAndroidStepSource(id).catch(() => setTrouble('choice'));
      });
    },
    connect: () =>
      run('activity', async () => {
        setTrouble(null);
        if (!(await works().catch(() => false))) setTrouble('connection');
        refresh();
      }),
  };
}

/** Null while it is not known. */
function useRecentHealthConnectSteps(isAsked: boolean): boolean | null {
  const { store, session, today, version } = useApp();
  const { ownerId } = session;
  const { data, error } = useAsyncData(
    async () => {
      if (!isAsked) return null;
      const rows = await store.all('health_sample', {
        where: { ownerId, metric: 'steps' },
        between: { column: 'startAt', from: addDays(today, -8), to: addDays(today, 2) },
      });
      return hasRecentHealthConnectSteps(rows, ownerId);
    },
    [isAsked],
    [version, today],
  );
  return isAsked && !error ? data : null;
}

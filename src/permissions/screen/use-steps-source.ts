import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useVisit } from '@/screen/use-visit';
import { addDays } from '@/store/days';
import type { AndroidStepSource } from '@/store/settings';
import { resolveAndroidStepSource } from '@/store/step-source-choice';
import { hasRecentHealthConnectSteps } from '../step-source-fallback';
import { isSourceUnavailable, stepsState } from './steps-connection';
import type { RunPermissionAction } from './use-permissions';
import type { ShownState } from './use-phone-permissions';

type Parts = { run: RunPermissionAction; refresh: () => void; activity: ShownState };

export function useStepsSource({ run, refresh, activity }: Parts) {
  const app = useApp();
  const { healthStatus: status, settings, session } = app;
  const [trouble, setTrouble] = useState<'choice' | 'connection' | null>(null);
  const source = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[session.ownerId]);
  const isProfileReady = app.profile !== null;
  const hasHealthConnectSteps = useRecentHealthConnectSteps(
    source === 'health-connect' && isProfileReady,
  );

  /** Only a count tells whether the source works. */
  const count = async () => isProfileReady && app.syncHealth({ todayOnly: true });
  useAsyncData(count, [isProfileReady], [useVisit()]);

  const works = async () =>
    source === 'health-connect'
      ? (await app.connectHealthSource()) === 'granted'
      : app.startStepCounting();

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
    choose(chosen: AndroidStepSource) {
      if (chosen === source) return;
      void run('source', async () => {
        setTrouble(null);
        await app.selectAndroidStepSource(chosen).catch(() => setTrouble('choice'));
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

import { useState } from 'react';
import { resolveAndroidStepSource } from '@/health/step-source-choice';
import { hasRecentHealthConnectSteps } from '@/health/step-source-fallback';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { addDays } from '@/store/days';
import type { AndroidStepSource } from '@/store/settings';
import type { ShownState } from './permission-states';
import { isSourceUnavailable, stepsState } from './steps-connection';
import type { RunPermissionAction } from './use-permission-action';

type Parts = {
  run: RunPermissionAction;
  readAll: () => Promise<boolean>;
  isProfileReady: boolean;
  activity: ShownState;
};

export function useStepsSource({ run, readAll, isProfileReady, activity }: Parts) {
  const app = useApp();
  const { healthStatus: status, session } = app;
  const [failed, setFailed] = useState(false);
  const [choiceFailed, setChoiceFailed] = useState(false);
  const source = resolveAndroidStepSource(app.settings.androidStepSourceByOwner?.[session.ownerId]);
  const hasHealthConnectSteps = useRecentHealthConnectSteps(
    source === 'health-connect' && isProfileReady,
  );

  async function connect() {
    setFailed(false);
    try {
      const works =
        source === 'health-connect'
          ? (await app.connectHealthSource()) === 'granted'
          : await app.startStepCounting();
      setFailed(!works);
      await readAll();
    } catch {
      setFailed(true);
    }
  }

  return {
    source,
    status,
    state: stepsState({ source, status, activity }),
    isUnavailable: isSourceUnavailable(status),
    isProfileReady,
    /** Connected, but with nothing to tell. */
    isEmpty: status?.isLiveConnection === true && hasHealthConnectSteps === false,
    failed,
    choiceFailed,
    choose(chosen: AndroidStepSource) {
      if (chosen === source) return;
      void run('source', async () => {
        setChoiceFailed(false);
        setFailed(false);
        await app.selectAndroidStepSource(chosen).catch(() => setChoiceFailed(true));
      });
    },
    connect() {
      if (isProfileReady) void run('activity', connect);
    },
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

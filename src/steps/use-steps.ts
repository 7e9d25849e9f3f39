import { dequal } from 'dequal';
import { useMemo, useState } from 'react';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import {
  createHealthAdapter,
  resolveAndroidStepSource,
  STEP_SOURCES,
} from './sources/step-sources';
import { createStepsControl } from './steps-control';
import { enableStepsNotification } from './steps-notification';
import { type HealthAdapter, type HealthStatus, IDLE_STEP_SOURCE } from './types';
import { useStepsNotification } from './use-steps-notification';
import { useStepsSync } from './use-steps-sync';

/** Ignores a later `lastSyncAt` after the first one: every screen would redraw with each sync. */
function hasChanged(previous: HealthStatus | null, status: HealthStatus): boolean {
  if (!previous || (previous.lastSyncAt === null && status.lastSyncAt !== null)) return true;
  return !dequal({ ...previous, lastSyncAt: status.lastSyncAt }, status);
}

/** The owner's source of steps: its state, the actions of the screens, and the background sync. */
export function useSteps(scope: OwnerScope) {
  const { ownerId, isDemo, timeZone, settings } = scope;
  const chosenStepSource = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[ownerId]);
  // An adapter keeps state of its owner and source, so each combination gets a new one.
  const adapter = useMemo(
    () =>
      createHealthAdapter(isDemo ? 'demo' : 'auto', {
        ownerId,
        timeZone,
        androidSource: chosenStepSource.id,
      }),
    [isDemo, ownerId, timeZone, chosenStepSource],
  );
  const [read, setRead] = useState<{ adapter: HealthAdapter; status: HealthStatus } | null>(null);
  const healthStatus = read?.adapter === adapter ? read.status : null;
  const [stepSource, setStepSource] = useState(IDLE_STEP_SOURCE);

  const getScope = useLatest({ ...scope, adapter, healthStatus });
  const [control] = useState(() =>
    createStepsControl({
      getScope,
      showStatus: (from, status, force = false) => {
        const { adapter: current, healthStatus: previous } = getScope();
        if (current === from && (force || hasChanged(previous, status))) {
          setRead({ adapter: from, status });
        }
      },
      showCounting: (change) =>
        setStepSource((previous) => {
          const next = change(previous);
          return dequal(previous, next) ? previous : next;
        }),
    }),
  );
  const context = { ...scope, adapter, healthStatus, steps: control };
  useStepsSync(context);
  useStepsNotification({ ...context, androidSource: chosenStepSource.id });

  const { followLive: _, importSteps: __, ...forScreens } = control;
  return {
    health: adapter,
    healthStatus,
    chosenStepSource,
    stepSources: STEP_SOURCES,
    stepSource,
    enableStepsNotification,
    ...forScreens,
  };
}

export type StepsState = ReturnType<typeof useSteps>;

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
import { type HealthAdapter, type HealthStatus, IDLE_STEP_SOURCE } from './types';
import { useStepsNotification } from './use-steps-notification';
import { useStepsWork } from './use-steps-work';

/** The first reading after a start is news, later ones are not. */
function isNews(known: HealthStatus | null, status: HealthStatus): boolean {
  if (!known || (known.lastSyncAt === null && status.lastSyncAt !== null)) return true;
  return !dequal({ ...known, lastSyncAt: status.lastSyncAt }, status);
}

/** The owner's source of steps: its state, what screens do with it, and what runs without a tap. */
export function useSteps(scope: OwnerScope) {
  const { ownerId, isDemo, timeZone, settings, updateSettings } = scope;
  const chosenStepSource = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[ownerId]);
  // One source is one adapter: what it counts and was asked belongs to it.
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

  const now = useLatest({ ...scope, adapter, healthStatus });
  const [control] = useState(() =>
    createStepsControl({
      now,
      showStatus: (from, status, isAsked = false) => {
        const { adapter: current, healthStatus: known } = now();
        const isShown = isAsked || isNews(known, status);
        if (current === from && isShown) setRead({ adapter: from, status });
      },
      showCounting: (change) =>
        setStepSource((known) => {
          const next = change(known);
          return dequal(known, next) ? known : next;
        }),
      updateSettings,
    }),
  );
  const work = { ...scope, adapter, healthStatus, steps: control };
  useStepsWork(work);
  useStepsNotification({ ...work, androidSource: chosenStepSource.id });

  const { followLive: _, importSteps: __, ...forScreens } = control;
  return {
    health: adapter,
    healthStatus,
    chosenStepSource,
    stepSources: STEP_SOURCES,
    stepSource,
    ...forScreens,
  };
}

export type StepsState = ReturnType<typeof useSteps>;

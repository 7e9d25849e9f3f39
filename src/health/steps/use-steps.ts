import { useMemo, useState } from 'react';
import type { OwnerScope } from '@/shell/owner-scope';
import { useLatest } from '@/shell/use-latest';
import { createHealthAdapter } from '../create-adapter';
import { resolveAndroidStepSource } from '../step-source-choice';
import { type HealthAdapter, type HealthStatus, IDLE_STEP_SOURCE } from '../types';
import { createStepsControl } from './steps-control';
import { useStepsWork } from './use-steps-work';

/** The owner's source of steps: its state, what screens do with it, and what runs without a tap. */
export function useSteps(scope: OwnerScope) {
  const { ownerId, isDemo, timeZone, settings, refresh, updateSettings } = scope;
  const androidSource = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[ownerId]);
  // One source is one adapter: what it counts and was asked belongs to it.
  const adapter = useMemo(
    () => createHealthAdapter(isDemo ? 'demo' : 'auto', { ownerId, timeZone, androidSource }),
    [isDemo, ownerId, timeZone, androidSource],
  );
  const [read, setRead] = useState<{ adapter: HealthAdapter; status: HealthStatus } | null>(null);
  const healthStatus = read?.adapter === adapter ? read.status : null;
  const [stepSource, showSource] = useState(IDLE_STEP_SOURCE);

  const now = useLatest({ ...scope, adapter });
  const [control] = useState(() =>
    createStepsControl({
      now,
      showStatus: (from, status) => {
        if (now().adapter === from) setRead({ adapter: from, status });
      },
      showSource,
      refresh,
      updateSettings,
    }),
  );
  useStepsWork({ ...scope, adapter, healthStatus, steps: control });

  const { followLive: _, ...forScreens } = control;
  return { health: adapter, healthStatus, stepSource, ...forScreens };
}

export type StepsState = ReturnType<typeof useSteps>;

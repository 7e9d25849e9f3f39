import type { AndroidStepSource, AppSettings } from '@/store/settings';
import { configureStepsTask } from './background/background-steps';
import { createLiveSteps } from './live-steps';
import { stopStepRecorder } from './sources/step-recorder';
import { createStepsImport, type StepsOwner } from './steps-import';
import { hideStepsNotification } from './steps-notification';
import {
  type HealthAdapter,
  type HealthStatus,
  IDLE_STEP_SOURCE,
  type PermissionWord,
  type StepSourceState,
} from './types';

export const STEP_SIGNAL_PROBE_MS = 3000;

type Ports = {
  now(): StepsOwner;
  showStatus(adapter: HealthAdapter, status: HealthStatus, isAsked?: boolean): void;
  showSource(change: (source: StepSourceState) => StepSourceState): void;
  updateSettings(patch: Partial<AppSettings>): Promise<void>;
};

function isCountable({ availability }: HealthStatus): boolean {
  return availability !== 'platform-unsupported' && availability !== 'provider-not-installed';
}

/** Everything that screens do with the source of steps, for whoever is the owner at the time. */
export function createStepsControl({ now, showStatus, showSource, updateSettings }: Ports) {
  const live = createLiveSteps({
    onSignal: () => showSource((source) => ({ ...source, hasSignal: true })),
    importToday: () => void importSteps({ todayOnly: true }),
  });
  /** Rises when counting is stopped or its source changes: whatever ran before is void. */
  let generation = 0;

  /** To be asked after every wait: whether all is as it was when the work began. */
  function whileUnchanged(): () => boolean {
    const begun = generation;
    const { adapter } = now();
    return () => begun === generation && now().isOpen() && now().adapter === adapter;
  }

  const { importSteps, syncHealth } = createStepsImport({
    now,
    whileUnchanged,
    showStatus,
  });

  function endLive() {
    live.end();
    showSource((source) => ({ ...source, running: false, hasSignal: false }));
  }

  /** Counts live while the owner and the source stay; the answer ends it. */
  function followLive(ready: boolean): () => void {
    const owner = now();
    const { adapter } = owner;
    const isUnchanged = whileUnchanged();
    let followed = true;
    const isCurrent = () => followed && isUnchanged();
    let probe: ReturnType<typeof setTimeout> | undefined;

    const follow = async () => {
      if (!ready || owner.accountOwnerId === null || !adapter.startLive) {
        showSource(() => IDLE_STEP_SOURCE);
        return;
      }
      const status = await adapter.getStatus();
      if (!isCurrent()) return;
      const found: StepSourceState = {
        ...IDLE_STEP_SOURCE,
        supported: isCountable(status),
        needsGesture: adapter.needsUserGesture?.() ?? false,
      };
      if (!found.supported || found.needsGesture) {
        showSource(() => found);
        return;
      }
      const running = await live.begin(owner, isCurrent);
      if (running === null) return;
      showSource(() => ({ ...found, running }));
      if (!running) return;
      probe = setTimeout(() => {
        const hasSignal = adapter.hasSignal?.() ?? false;
        showSource((source) => ({ ...source, hasSignal }));
      }, STEP_SIGNAL_PROBE_MS);
    };
    follow().catch((error) => console.warn('[OVRA] ספירת הצעדים לא התחילה:', error));

    return () => {
      followed = false;
      clearTimeout(probe);
      live.end();
    };
  }

  async function startStepCounting(): Promise<boolean> {
    const owner = now();
    const { adapter, accountOwnerId } = owner;
    const isCurrent = whileUnchanged();
    if (!adapter.startLive || accountOwnerId === null) return false;

    const permission = (await adapter.requestSensorPermission?.()) ?? 'not-applicable';
    if (!isCurrent()) return false;
    if (permission !== 'granted' && permission !== 'not-applicable') {
      const needsGesture = permission === 'prompt';
      showSource((source) => ({ ...source, running: false, needsGesture }));
      return false;
    }
    const running = await live.begin(owner, isCurrent);
    if (running === null) return false;
    showSource((source) => ({
      ...source,
      supported: true,
      running,
      needsGesture: false,
      hasSignal: adapter.hasSignal?.() ?? false,
    }));
    await syncHealth();
    return running;
  }

  async function stopStepCounting() {
    const { adapter, isOpen } = now();
    generation += 1;
    endLive();
    await adapter.revoke();
    await configureStepsTask(null, isOpen);
    await hideStepsNotification(isOpen);
    showStatus(adapter, await adapter.getStatus());
  }

  async function connectHealthSource(): Promise<PermissionWord> {
    const { adapter, accountOwnerId } = now();
    const isCurrent = whileUnchanged();
    if (accountOwnerId === null) return 'not-applicable';
    const answer = await adapter.requestPermissions(['steps']);
    const status = await adapter.getStatus();
    if (!isCurrent()) return 'not-applicable';
    showStatus(adapter, status);
    if (answer === 'granted') await syncHealth();
    return answer;
  }

  async function selectAndroidStepSource(source: AndroidStepSource) {
    generation += 1;
    const { accountOwnerId, isOpen } = now();
    if (accountOwnerId === null) throw new Error('Step source unavailable');
    if (source !== 'phone' && source !== 'health-connect') throw new Error('Invalid step source');
    endLive();
    await stopStepRecorder(accountOwnerId);
    await configureStepsTask(null, isOpen);
    await hideStepsNotification(isOpen);
    await updateSettings({ androidStepSourceByOwner: { [accountOwnerId]: source } });
    showSource(() => IDLE_STEP_SOURCE);
  }

  return {
    followLive,
    importSteps,
    syncHealth,
    connectHealthSource,
    startStepCounting,
    stopStepCounting,
    selectAndroidStepSource,
  };
}

export type StepsControl = ReturnType<typeof createStepsControl>;

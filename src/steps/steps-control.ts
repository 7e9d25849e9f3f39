import { z } from 'zod';
import { createLatestTask } from '@/platform/latest-task';
import { runtimePermissions } from '@/platform/runtime-permissions';
import { stepCountingKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { AppSettings } from '@/store/settings';
import { configureStepsTask } from './background/background-steps';
import { createLiveSteps } from './live-steps';
import { stopAndroidRecording } from './sources/step-recorder';
import {
  createHealthAdapter,
  isStepSource,
  resolveAndroidStepSource,
  type StepSourceId,
} from './sources/step-sources';
import { createStepsImport, type StepsOwner } from './steps-import';
import { hideStepsNotification } from './steps-notification';
import {
  type HealthAdapter,
  type HealthStatus,
  IDLE_STEP_SOURCE,
  type PermissionWord,
  type StepSourceState,
} from './types';

/** That the owner's steps are counted by the phone itself, until they switch it off. */
const countingOf = ownerRecord(stepCountingKey, z.literal('on'), 'text');

const keepCounting = ({ store, ownerId }: StepsOwner, value: 'on' | null) =>
  changeRecord(store, countingOf(ownerId), () => value);

type Ports = {
  now(): StepsOwner;
  showStatus(adapter: HealthAdapter, status: HealthStatus, isAsked?: boolean): void;
  showCounting(change: (counting: StepSourceState) => StepSourceState): void;
  updateSettings(patch: Partial<AppSettings>): Promise<void>;
};

/** Some sensors feel the first movement before they count a step. */
const STEP_SIGNAL_PROBE_MS = 3000;

function isCountable({ availability }: HealthStatus): boolean {
  return availability !== 'platform-unsupported' && availability !== 'provider-not-installed';
}

/** Everything that screens do with the source of steps, for whoever is the owner at the time. */
export function createStepsControl({ now, showStatus, showCounting, updateSettings }: Ports) {
  const live = createLiveSteps({
    onSignal: () => showCounting((counting) => ({ ...counting, hasSignal: true })),
    importToday: () => void importSteps({ todayOnly: true }),
  });
  const runs = createLatestTask();
  /** Until counting is stopped, or its source changes. */
  let run = runs.start();

  /** To be asked after every wait: whether all is as it was when the work began. */
  function whileUnchanged(): () => boolean {
    const signal = run;
    const { adapter } = now();
    return () => !signal.aborted && now().isOpen() && now().adapter === adapter;
  }

  const { importSteps, syncHealth } = createStepsImport({ now, whileUnchanged, showStatus });

  function endLive() {
    live.end();
    showCounting((counting) => ({ ...counting, running: false, hasSignal: false }));
  }

  async function beginLive(owner: StepsOwner, isCurrent: () => boolean) {
    const running = await live.begin(owner, isCurrent);
    if (running) keepCounting(owner, 'on').catch(() => undefined);
    return running;
  }

  /** Signing out ends every recording. Whoever comes back had not switched theirs off. */
  async function resume(
    { store, ownerId, adapter }: StepsOwner,
    isCurrent: () => boolean,
  ): Promise<boolean> {
    if (!(await readRecord(store, countingOf(ownerId)))) return false;
    // Nobody is asked for anything without a tap.
    const { granted } = await runtimePermissions.read('activity');
    return granted && isCurrent() && (await adapter.requestPermissions(['steps'])) === 'granted';
  }

  /** Counts live while the owner and the source stay; the answer ends it. */
  function followLive(ready: boolean): () => void {
    const owner = now();
    const { adapter } = owner;
    const isUnchanged = whileUnchanged();
    const following = new AbortController();
    const isCurrent = () => !following.signal.aborted && isUnchanged();
    let probe: ReturnType<typeof setTimeout> | undefined;
    const feelSignal = () => {
      if (adapter.hasSignal?.()) showCounting((counting) => ({ ...counting, hasSignal: true }));
    };

    const follow = async () => {
      if (!ready || owner.accountOwnerId === null || !adapter.startLive) {
        showCounting(() => IDLE_STEP_SOURCE);
        return;
      }
      const status = await adapter.getStatus();
      if (!isCurrent()) return;
      const foregroundOnly = adapter.isForegroundOnly ?? false;
      const found = {
        ...IDLE_STEP_SOURCE,
        supported: isCountable(status),
        needsGesture: adapter.needsUserGesture?.() ?? false,
        foregroundOnly,
        background: !foregroundOnly,
      };
      const isResumed =
        found.supported && !status.isLiveConnection && (await resume(owner, isCurrent));
      if (!isCurrent()) return;
      if (!status.isLiveConnection && !isResumed) {
        showCounting(() => found);
        return;
      }
      const running = await beginLive(owner, isCurrent);
      if (running === null) return;
      if (isResumed) void importSteps();
      showCounting(() => ({
        ...found,
        running,
        needsGesture: false,
        hasSignal: adapter.hasSignal?.() ?? false,
        walkMode: adapter.isWalkMode ?? false,
      }));
      if (running) probe = setTimeout(feelSignal, STEP_SIGNAL_PROBE_MS);
    };
    follow().catch((error) => console.warn('[OVRA] ספירת הצעדים לא התחילה:', error));

    return () => {
      following.abort();
      clearTimeout(probe);
      live.end();
    };
  }

  async function startStepCounting(): Promise<boolean> {
    const owner = now();
    const { adapter, accountOwnerId } = owner;
    const isCurrent = whileUnchanged();
    if (!adapter.startLive || accountOwnerId === null) return false;

    const permission = await (adapter.requestSensorPermission?.() ??
      adapter.requestPermissions(['steps']));
    if (!isCurrent()) return false;
    if (permission !== 'granted' && permission !== 'not-applicable') {
      const needsGesture = permission === 'prompt';
      showCounting((counting) => ({ ...counting, running: false, needsGesture }));
      return false;
    }
    const running = await beginLive(owner, isCurrent);
    if (running === null) return false;
    const hasSignal = adapter.hasSignal?.() ?? false;
    showCounting((counting) => ({
      ...counting,
      supported: true,
      running,
      needsGesture: false,
      hasSignal,
    }));
    await syncHealth();
    return running;
  }

  async function stopStepCounting() {
    const owner = now();
    const { adapter, isOpen } = owner;
    run = runs.start();
    endLive();
    await keepCounting(owner, null);
    await adapter.revoke();
    await configureStepsTask(null, isOpen);
    await hideStepsNotification(isOpen);
    showStatus(adapter, await adapter.getStatus());
  }

  function setWalkMode(on: boolean): boolean {
    const { adapter } = now();
    if (!adapter.setWalkMode) return false;
    const walkMode = adapter.setWalkMode(on);
    showCounting((counting) => ({ ...counting, walkMode }));
    return walkMode;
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

  /** Whoever chooses to be counted has no second switch to find, where activity is allowed. */
  async function startRecording(source: StepSourceId) {
    const { accountOwnerId: ownerId, timeZone, isOpen } = now();
    if (ownerId === null || !resolveAndroidStepSource(source).countsItself) return;
    const { granted } = await runtimePermissions.read('activity');
    if (!granted || !isOpen()) return;
    const recorder = createHealthAdapter('auto', { ownerId, timeZone, androidSource: source });
    await recorder.requestPermissions(['steps']);
  }

  async function selectAndroidStepSource(source: StepSourceId) {
    run = runs.start();
    const { accountOwnerId, isOpen } = now();
    if (accountOwnerId === null) throw new Error('Step source unavailable');
    if (!isStepSource(source)) throw new Error('Invalid step source');
    endLive();
    await stopAndroidRecording(accountOwnerId);
    await configureStepsTask(null, isOpen);
    await hideStepsNotification(isOpen);
    if (!isOpen()) throw new Error('Account changed');
    await startRecording(source);
    await updateSettings({ androidStepSourceByOwner: { [accountOwnerId]: source } });
    showCounting(() => IDLE_STEP_SOURCE);
  }

  return {
    followLive,
    importSteps,
    syncHealth,
    connectHealthSource,
    startStepCounting,
    stopStepCounting,
    setWalkMode,
    selectAndroidStepSource,
  };
}

export type StepsControl = ReturnType<typeof createStepsControl>;

import { z } from 'zod';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { runtimePermissions } from '@/platform/runtime-permissions';
import { stepCountingKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import { configureStepsTask } from './background/background-steps';
import { createLiveSteps } from './live-steps';
import { stopAndroidRecording } from './sources/step-recorder';
import {
  createHealthAdapter,
  isStepSource,
  resolveAndroidStepSource,
  type StepSourceId,
} from './sources/step-sources';
import { createStepsImport, type StepsScope } from './steps-import';
import {
  type HealthAdapter,
  type HealthStatus,
  IDLE_STEP_SOURCE,
  type PermissionWord,
  type StepSourceState,
} from './types';

/** "on" from the first successful start of counting until the owner stops it. */
const countingRecord = ownerRecord(stepCountingKey, z.literal('on'), 'text');

const saveCounting = ({ store, ownerId }: StepsScope, value: 'on' | null) =>
  changeRecord(store, countingRecord(ownerId), () => value);

type Dependencies = {
  getScope(): StepsScope;
  showStatus(adapter: HealthAdapter, status: HealthStatus, force?: boolean): void;
  showCounting(change: (counting: StepSourceState) => StepSourceState): void;
};

/** Some sensors report movement before the first counted step: the signal is checked again then. */
const STEP_SIGNAL_PROBE_MS = 3000;

function isSupported({ availability }: HealthStatus): boolean {
  return availability !== 'platform-unsupported' && availability !== 'provider-not-installed';
}

/** What screens do with the source of steps: import, count live, connect, choose another one. */
export function createStepsControl({ getScope, showStatus, showCounting }: Dependencies) {
  const live = createLiveSteps({
    onSignal: () => showCounting((counting) => ({ ...counting, hasSignal: true })),
    importToday: () => void importSteps({ todayOnly: true }),
  });
  const sessions = createLatestTask();
  const beginSession = () => AbortSignal.any([getScope().signal, sessions.start()]);
  /** Aborted when the record closes, when counting is stopped and when another source is chosen. */
  let session = beginSession();

  function currentSignal(): AbortSignal {
    // The record goes on after a failed deletion.
    if (session.aborted) session = beginSession();
    return session;
  }

  const { importSteps, syncHealth } = createStepsImport({ getScope, currentSignal, showStatus });

  function stopLive() {
    live.stop();
    showCounting((counting) => ({ ...counting, running: false, hasSignal: false }));
  }

  async function startLive(scope: StepsScope, signal: AbortSignal) {
    const running = await live.start(scope, signal);
    if (running) saveCounting(scope, 'on').catch(logFailure('saving that steps are counted'));
    return running;
  }

  /** Restarts a recording that was stopped by signing out, not by its owner. */
  async function resume(
    { store, ownerId, adapter }: StepsScope,
    signal: AbortSignal,
  ): Promise<boolean> {
    if (!(await readRecord(store, countingRecord(ownerId)))) return false;
    // Only read: a permission dialog without a tap would come as a surprise.
    const { granted } = await runtimePermissions.read('activity');
    signal.throwIfAborted();
    return granted && (await adapter.requestPermissions(['steps'])) === 'granted';
  }

  /** Counts live until the owner or the source changes. Returns a function that stops it. */
  function followLive(): () => void {
    const scope = getScope();
    const { adapter } = scope;
    const following = new AbortController();
    const signal = AbortSignal.any([following.signal, currentSignal()]);
    let probe: ReturnType<typeof setTimeout> | undefined;
    const checkSignal = () => {
      if (adapter.hasSignal?.()) showCounting((counting) => ({ ...counting, hasSignal: true }));
    };

    const follow = async () => {
      if (!scope.isEnabled || !adapter.startLive) {
        showCounting(() => IDLE_STEP_SOURCE);
        return;
      }
      const status = await adapter.getStatus();
      signal.throwIfAborted();
      const foregroundOnly = adapter.isForegroundOnly ?? false;
      const found = {
        ...IDLE_STEP_SOURCE,
        supported: isSupported(status),
        needsGesture: adapter.needsUserGesture?.() ?? false,
        foregroundOnly,
        background: !foregroundOnly,
      };
      const isResumed =
        found.supported && !status.isLiveConnection && (await resume(scope, signal));
      signal.throwIfAborted();
      if (!status.isLiveConnection && !isResumed) {
        showCounting(() => found);
        return;
      }
      const running = await startLive(scope, signal);
      if (running === null) return;
      if (isResumed) void importSteps();
      showCounting(() => ({
        ...found,
        running,
        needsGesture: false,
        hasSignal: adapter.hasSignal?.() ?? false,
        walkMode: adapter.isWalkMode ?? false,
      }));
      if (running) probe = setTimeout(checkSignal, STEP_SIGNAL_PROBE_MS);
    };
    follow().catch((reason) => {
      if (!signal.aborted) logFailure('starting the live step count')(reason);
    });

    return () => {
      following.abort();
      clearTimeout(probe);
      live.stop();
    };
  }

  async function startStepCounting(): Promise<boolean> {
    const scope = getScope();
    const { adapter, isEnabled } = scope;
    const signal = currentSignal();
    if (!isEnabled || !adapter.startLive) return false;

    const permission = await (adapter.requestSensorPermission?.() ??
      adapter.requestPermissions(['steps']));
    if (signal.aborted) return false;
    if (permission !== 'granted' && permission !== 'not-applicable') {
      const needsGesture = permission === 'prompt';
      showCounting((counting) => ({ ...counting, running: false, needsGesture }));
      return false;
    }
    const running = await startLive(scope, signal);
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
    const scope = getScope();
    const { adapter, signal } = scope;
    sessions.cancel();
    stopLive();
    await saveCounting(scope, null);
    await adapter.revoke();
    if (!signal.aborted) await configureStepsTask(null);
    showStatus(adapter, await adapter.getStatus());
  }

  function setWalkMode(on: boolean): boolean {
    const { adapter } = getScope();
    if (!adapter.setWalkMode) return false;
    const walkMode = adapter.setWalkMode(on);
    showCounting((counting) => ({ ...counting, walkMode }));
    return walkMode;
  }

  async function connectHealthSource(): Promise<PermissionWord> {
    const { adapter, isEnabled } = getScope();
    const signal = currentSignal();
    if (!isEnabled) return 'not-applicable';
    const answer = await adapter.requestPermissions(['steps']);
    const status = await adapter.getStatus();
    if (signal.aborted) return 'not-applicable';
    showStatus(adapter, status);
    if (answer === 'granted') await syncHealth();
    return answer;
  }

  /** Starts a source that records by itself, if the activity permission is granted. */
  async function startRecording(source: StepSourceId, ownerId: string) {
    const { timeZone, signal } = getScope();
    if (!resolveAndroidStepSource(source).countsItself) return;
    const { granted } = await runtimePermissions.read('activity');
    if (!granted || signal.aborted) return;
    const recorder = createHealthAdapter('auto', { ownerId, timeZone, androidSource: source });
    await recorder.requestPermissions(['steps']);
  }

  async function selectAndroidStepSource(source: StepSourceId) {
    sessions.cancel();
    const { ownerId, isDemo, isEnabled, signal, updateSettings } = getScope();
    if (isDemo || !isEnabled) throw new Error('Step source unavailable');
    if (!isStepSource(source)) throw new Error('Invalid step source');
    stopLive();
    await stopAndroidRecording(ownerId);
    if (signal.aborted) throw new Error('Account changed');
    await configureStepsTask(null);
    await startRecording(source, ownerId);
    await updateSettings({ androidStepSourceByOwner: { [ownerId]: source } });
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

import { stopAndroidRecording } from '@/health/android-recording';
import { configureStepsTask } from '@/health/background-steps';
import {
  hideStepsNotification,
  requestStepsNotificationPermission,
  stepsNotificationSupported,
} from '@/health/steps-notification';
import {
  type HealthAdapter,
  type HealthStatus,
  IDLE_STEP_SOURCE,
  type PermissionWord,
  type StepSourceState,
} from '@/health/types';
import { addDays, dateKeyOf } from '@/store/days';
import { syncHealthSamples } from '@/store/health-samples';
import type { AndroidStepSource, AppSettings } from '@/store/settings';
import type { Store } from '@/store/types';
import { withWorkoutOwnerLock } from '@/store/write-chains';
import { HealthSyncQueue } from './sync-queue';

export const LIVE_STEP_SYNC_MS = 5000;
export const LIVE_STEP_DEBOUNCE_MS = 2000;
export const STEP_SIGNAL_PROBE_MS = 3000;
const DAYS_BEFORE_TODAY = 29;

/** Whose steps are counted now, and from where. */
export type StepsOwner = {
  store: Store;
  ownerId: string;
  isDemo: boolean;
  /** The owner, once they are signed in and their own profile has loaded. */
  accountOwnerId: string | null;
  timeZone: string;
  adapter: HealthAdapter;
  settings: AppSettings;
};

type Ports = {
  now(): StepsOwner;
  showStatus(adapter: HealthAdapter, status: HealthStatus): void;
  showSource(change: (source: StepSourceState) => StepSourceState): void;
  refresh(): void;
  updateSettings(patch: Partial<AppSettings>): Promise<void>;
};

type StopLive = (() => void) | null;

const always = () => true;

function isCountable({ availability }: HealthStatus): boolean {
  return availability !== 'platform-unsupported' && availability !== 'provider-not-installed';
}

/** Everything that screens do with the source of steps, for whoever is the owner at the time. */
export function createStepsControl({
  now,
  showStatus,
  showSource,
  refresh,
  updateSettings,
}: Ports) {
  const imports = new HealthSyncQueue();
  /** Rises when counting is stopped or its source changes: whatever ran before is void. */
  let generation = 0;
  let stopLive: StopLive = null;
  let debounce: ReturnType<typeof setTimeout> | undefined;
  let lastLiveSync = 0;

  const mayCount = ({ isDemo, accountOwnerId }: StepsOwner) => isDemo || accountOwnerId !== null;

  async function importSteps(adapter: HealthAdapter, todayOnly: boolean) {
    const { store, ownerId, timeZone } = now();
    const begun = generation;
    const isCurrent = () => {
      const owner = now();
      return (
        begun === generation &&
        owner.adapter === adapter &&
        owner.ownerId === ownerId &&
        mayCount(owner)
      );
    };
    try {
      if (!isCurrent()) return;
      const before = await adapter.getStatus();
      if (!isCurrent()) return;
      showStatus(adapter, before);

      const to = dateKeyOf(new Date(), timeZone);
      const from = todayOnly ? to : addDays(to, -DAYS_BEFORE_TODAY);
      const samples = await adapter.readRange({ ownerId, metric: 'steps', from, to, timeZone });
      if (!isCurrent()) return;
      await withWorkoutOwnerLock(store, ownerId, async () => {
        if (isCurrent()) await syncHealthSamples(store, samples, timeZone);
      });
      if (!isCurrent()) return;

      const after = await adapter.getStatus();
      if (!isCurrent()) return;
      showStatus(adapter, after);
      refresh();
    } catch (error) {
      console.warn('[OVRA] סנכרון בריאות נכשל:', error);
    }
  }

  async function syncHealth({ todayOnly = false }: { todayOnly?: boolean } = {}) {
    const owner = now();
    if (!mayCount(owner)) return;
    const { adapter } = owner;
    await imports.run(adapter, todayOnly, (pass) => importSteps(adapter, pass));
  }

  const syncToday = () => {
    lastLiveSync = Date.now();
    void syncHealth({ todayOnly: true });
  };

  function onLiveSteps() {
    showSource((source) => (source.hasSignal ? source : { ...source, hasSignal: true }));
    clearTimeout(debounce);
    debounce = setTimeout(syncToday, LIVE_STEP_DEBOUNCE_MS);
    if (Date.now() - lastLiveSync >= LIVE_STEP_SYNC_MS) syncToday();
  }

  function endLive() {
    stopLive?.();
    stopLive = null;
  }

  async function startLive({ adapter, ownerId, timeZone }: StepsOwner): Promise<StopLive> {
    return (await adapter.startLive?.({ ownerId, timeZone, onUpdate: onLiveSteps })) ?? null;
  }

  /** Counts live while the owner and the source stay; the answer ends it. */
  function followLive(ready: boolean): () => void {
    const owner = now();
    const { adapter } = owner;
    let current = true;
    let ownStop: StopLive = null;
    let probe: ReturnType<typeof setTimeout> | undefined;

    const follow = async () => {
      if (!ready || owner.accountOwnerId === null || !adapter.startLive) {
        showSource((source) => (source.supported || source.running ? IDLE_STEP_SOURCE : source));
        return;
      }
      const status = await adapter.getStatus();
      if (!current) return;
      const foregroundOnly = adapter.isForegroundOnly ?? false;
      const found: StepSourceState = {
        ...IDLE_STEP_SOURCE,
        supported: isCountable(status),
        needsGesture: adapter.needsUserGesture?.() ?? false,
        foregroundOnly,
        background: !foregroundOnly,
      };
      if (!found.supported || found.needsGesture) {
        showSource(() => found);
        return;
      }
      const stop = await startLive(owner);
      if (!current) {
        stop?.();
        return;
      }
      ownStop = stop;
      stopLive = stop;
      const walkMode = adapter.isWalkMode ?? false;
      showSource(() => ({ ...found, running: stop !== null, walkMode }));
      if (!stop) return;
      probe = setTimeout(() => {
        const hasSignal = adapter.hasSignal?.() ?? false;
        showSource((source) =>
          source.hasSignal === hasSignal ? source : { ...source, hasSignal },
        );
      }, STEP_SIGNAL_PROBE_MS);
    };
    follow().catch((error) => console.warn('[OVRA] ספירת הצעדים לא התחילה:', error));

    return () => {
      current = false;
      clearTimeout(probe);
      clearTimeout(debounce);
      ownStop?.();
      if (stopLive !== ownStop) stopLive?.();
      stopLive = null;
    };
  }

  async function startStepCounting(): Promise<boolean> {
    const owner = now();
    const { adapter, accountOwnerId } = owner;
    const isCurrent = () => now().adapter === adapter && now().accountOwnerId === accountOwnerId;
    if (!adapter.startLive || accountOwnerId === null) return false;

    const permission = (await adapter.requestSensorPermission?.()) ?? 'not-applicable';
    if (!isCurrent()) return false;
    if (permission !== 'granted' && permission !== 'not-applicable') {
      const needsGesture = permission === 'prompt';
      showSource((source) => ({ ...source, running: false, needsGesture }));
      return false;
    }
    endLive();
    const stop = await startLive(owner);
    if (!isCurrent()) {
      stop?.();
      return false;
    }
    stopLive = stop;
    const running = stop !== null;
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

  async function stopStepCounting(isCurrent = always) {
    if (!isCurrent()) return;
    const { adapter } = now();
    generation += 1;
    endLive();
    await adapter.revoke();
    if (!isCurrent()) return;
    await configureStepsTask(null, isCurrent);
    if (!isCurrent()) return;
    await hideStepsNotification(isCurrent);
    if (!isCurrent()) return;
    showSource((source) => ({ ...source, running: false, hasSignal: false }));
    const status = await adapter.getStatus();
    if (!isCurrent()) return;
    showStatus(adapter, status);
    refresh();
  }

  function setWalkMode(on: boolean): boolean {
    const { adapter } = now();
    if (!adapter.setWalkMode) return false;
    const walkMode = adapter.setWalkMode(on);
    showSource((source) => ({ ...source, walkMode }));
    return walkMode;
  }

  async function connectHealthSource(): Promise<PermissionWord> {
    const { adapter, accountOwnerId } = now();
    const isCurrent = () => now().adapter === adapter && now().accountOwnerId === accountOwnerId;
    if (accountOwnerId === null) return 'not-applicable';
    const answer = await adapter.requestPermissions(['steps']);
    const status = await adapter.getStatus();
    if (!isCurrent()) return 'not-applicable';
    showStatus(adapter, status);
    if (answer === 'granted') await syncHealth();
    return answer;
  }

  async function enableStepsNotification(): Promise<'granted' | 'denied' | 'unsupported'> {
    if (!stepsNotificationSupported()) return 'unsupported';
    return (await requestStepsNotificationPermission()) ? 'granted' : 'denied';
  }

  async function selectAndroidStepSource(source: AndroidStepSource) {
    generation += 1;
    const { accountOwnerId } = now();
    if (accountOwnerId === null) throw new Error('Step source unavailable');
    if (source !== 'phone' && source !== 'health-connect') throw new Error('Invalid step source');
    endLive();
    await stopAndroidRecording(accountOwnerId);
    await configureStepsTask(null);
    await hideStepsNotification();
    const owner = now();
    if (owner.accountOwnerId !== accountOwnerId) throw new Error('Account changed');
    await updateSettings({
      androidStepSourceByOwner: {
        ...owner.settings.androidStepSourceByOwner,
        [accountOwnerId]: source,
      },
    });
    showSource(() => IDLE_STEP_SOURCE);
    refresh();
  }

  return {
    followLive,
    syncHealth,
    connectHealthSource,
    startStepCounting,
    stopStepCounting,
    setWalkMode,
    enableStepsNotification,
    selectAndroidStepSource,
  };
}

export type StepsControl = ReturnType<typeof createStepsControl>;

/*
 * Hides two ways of counting steps behind one adapter: the constructor picks a `Counter` for the
 * phone's pedometer or for the browser's motion sensor, and the adapter delegates to it. The
 * adapter itself keeps just the last sync time and the revoked flag, which blocks reads and live
 * counting until permission is requested again. In a browser, counting needs the permission first,
 * then `startLive`; the phone's steps can be read without a live connection.
 */
import { stepSensors } from '@/platform/step-sensors';
import type { PageMotion, StepSensors } from '@/platform/step-sensors/types';
import type {
  HealthAdapter,
  HealthMetric,
  HealthSample,
  HealthStatus,
  LiveSteps,
  PermissionWord,
  ReadRange,
  StepsWindow,
} from '../../types';
import { NativePedometer } from './native-pedometer';
import { WebPedometer } from './web-pedometer';

type State = Omit<HealthStatus, 'adapterId' | 'lastSyncAt'>;
type SensorAnswer = 'granted' | 'denied' | 'not-applicable' | 'prompt' | 'unsupported';

/** What differs between a phone's pedometer and a browser's motion sensor. */
type Counter = {
  readonly isForegroundOnly: boolean;
  readonly isWalkMode: boolean;
  setWalkMode(on: boolean): boolean;
  needsUserGesture(): boolean;
  hasSignal(): boolean;
  state(): Promise<State>;
  requestSensor(): Promise<SensorAnswer>;
  read(range: ReadRange): Promise<HealthSample[]>;
  readWindow(window: StepsWindow): Promise<number | null>;
  start(live: LiveSteps): Promise<(() => void) | null>;
  forget(): void;
};

/**
 * Shared parts of the states below. The casts keep the metric lists mutable in type, which `as
 * const` would otherwise turn into readonly tuples.
 */
const live = {
  isLiveConnection: true,
  permissions: 'granted',
  grantedMetrics: ['steps'] as HealthMetric[],
} as const;
const idle = { isLiveConnection: false, grantedMetrics: [] as HealthMetric[] } as const;

/**
 * The phone counts by itself, so there is nothing to start, keep awake or delete here, and these
 * members are constants.
 */
function phoneCounter(pedometer: NativePedometer): Counter {
  return {
    isForegroundOnly: false,
    isWalkMode: false,
    setWalkMode: () => false,
    needsUserGesture: () => false,
    hasSignal: () => true,
    async state() {
      const { available, permission } = await pedometer.status();
      if (!available) {
        return {
          ...idle,
          availability: 'platform-unsupported',
          permissions: 'not-applicable',
          noteKey: 'health.status.noPedometer',
        };
      }
      return permission === 'granted'
        ? { ...live, availability: 'available', noteKey: 'health.status.devicePedometer' }
        : {
            ...idle,
            availability: 'needs-permission',
            permissions: permission,
            noteKey: 'health.status.needsPermission',
          };
    },
    async requestSensor() {
      const answer = await pedometer.requestPermission();
      // `SensorAnswer` has no word for a permission that wasn't requested, so that answer is
      // mapped to 'not-applicable'.
      return answer === 'not-requested' ? 'not-applicable' : answer;
    },
    read: ({ ownerId, from, to, timeZone }) => pedometer.readSamples(ownerId, from, to, timeZone),
    readWindow: ({ start, end }) => pedometer.readStepsWindow(start, end),
    // `watch` just reports that something changed; the caller then reads the steps through
    // `readRange`.
    start: async ({ onUpdate }) =>
      (await pedometer.status()).permission === 'granted' ? pedometer.watch(onUpdate) : null,
    forget: () => undefined,
  };
}

/**
 * Holds at most one `WebPedometer`, for the owner last asked for. It is made on the first read or
 * start, so before that there is no signal and nothing to stop.
 */
function pageCounter(motion: PageMotion): Counter {
  let pedometer: WebPedometer | null = null;
  let isAllowed = false;
  let isWalkMode = false;

  function pedometerOf({ ownerId, timeZone }: Pick<ReadRange, 'ownerId' | 'timeZone'>) {
    // The old pedometer is stopped before it is replaced, otherwise two would listen to the sensor
    // at once. A read for another owner therefore also ends a running count.
    if (pedometer?.ownerId !== ownerId) {
      pedometer?.stop();
      pedometer = new WebPedometer(motion, ownerId, timeZone);
    }
    // The owner may have changed zone since the pedometer was made; it is kept and just told the
    // new one.
    pedometer.setTimeZone(timeZone);
    return pedometer;
  }
  // `isAllowed` lives as long as this counter, also through `forget`, so a granted permission
  // needs no second tap until the page is loaded again.
  const needsUserGesture = () => motion.needsPermission() && !isAllowed;
  const hasSignal = () => pedometer?.hasSignal ?? false;

  return {
    isForegroundOnly: true,
    get isWalkMode() {
      return isWalkMode;
    },
    setWalkMode(on) {
      // Asking for walk mode where the screen can't be kept awake leaves it off, and the returned
      // value tells the caller so.
      isWalkMode = on && motion.canKeepAwake();
      // A running count is switched at once; otherwise the choice is kept and passed to the next
      // `start`.
      if (pedometer?.isRunning) pedometer.setKeepAwake(isWalkMode);
      return isWalkMode;
    },
    needsUserGesture,
    hasSignal,
    async state() {
      if (!motion.isSupported()) {
        return {
          ...idle,
          availability: 'platform-unsupported',
          permissions: 'not-applicable',
          noteKey: 'health.status.noMotionSensor',
        };
      }
      const note = hasSignal() ? 'browserCounting' : 'browserNoSignal';
      // Running without readings still counts as granted but not as a live connection: the note is
      // then 'browserNoSignal', and becomes 'browserCounting' once there is a signal.
      return pedometer?.isRunning
        ? {
            ...live,
            isLiveConnection: hasSignal(),
            availability: 'foreground-only',
            noteKey: `health.status.${note}`,
          }
        : {
            ...idle,
            availability: 'needs-permission',
            permissions: 'not-requested',
            noteKey: `health.status.${hasSignal() ? note : 'browserIdle'}`,
          };
    },
    async requestSensor() {
      // Nothing is awaited before this call on the way from `requestPermissions`, because browsers
      // that ask for motion access demand that it happens within the user's tap.
      const answer = await motion.requestPermission();
      if (answer === 'granted') isAllowed = true;
      return answer;
    },
    async read(range) {
      const current = pedometerOf(range);
      // Brings steps not yet stored into the reading, so a read during a walk includes them.
      current.flush();
      return current.readSamples(range.ownerId, range.from, range.to);
    },
    readWindow: async () => null,
    async start(live) {
      if (needsUserGesture()) return null;
      const current = pedometerOf(live);
      // Set before `start`, so that the first steps already reach the listener.
      current.setOnUpdate(live.onUpdate);
      return current.start(isWalkMode) ? () => current.stop() : null;
    },
    forget() {
      pedometer?.stop();
      pedometer?.clear();
      // The next read or start makes a new pedometer, so nothing of the cleared one remains in
      // memory.
      pedometer = null;
    },
  };
}

/**
 * Counts with the device's own pedometer or motion sensor, without any service. No owner can choose it
 * yet.
 */
export class DevicePedometerAdapter implements HealthAdapter {
  readonly id = 'device-pedometer';
  private readonly counter: Counter;
  private lastSyncAt: string | null = null;
  private isRevoked = false;

  /**
   * The sensors can be passed in, which lets tests run both modes without a device.
   */
  constructor(sensors: StepSensors = stepSensors) {
    this.counter =
      sensors.mode === 'phone'
        ? phoneCounter(new NativePedometer(sensors.pedometer))
        : pageCounter(sensors.motion);
  }

  get isForegroundOnly(): boolean {
    return this.counter.isForegroundOnly;
  }

  get isWalkMode(): boolean {
    return this.counter.isWalkMode;
  }

  setWalkMode(on: boolean): boolean {
    return this.counter.setWalkMode(on);
  }

  needsUserGesture(): boolean {
    return this.counter.needsUserGesture();
  }

  hasSignal(): boolean {
    return this.counter.hasSignal();
  }

  async getStatus(): Promise<HealthStatus> {
    // The flag comes before the counter's own state, since the system may still report its
    // permission as granted after a revocation in the app.
    const state: State = this.isRevoked
      ? {
          ...idle,
          availability: 'needs-permission',
          permissions: 'denied',
          noteKey: 'health.status.revoked',
        }
      : await this.counter.state();
    return { adapterId: this.id, lastSyncAt: this.lastSyncAt, ...state };
  }

  async requestPermissions(): Promise<PermissionWord> {
    const answer = await this.requestSensorPermission();
    // A prompt left open or a missing sensor is no refusal, so both become 'not-requested' rather
    // than 'denied'.
    return answer === 'prompt' || answer === 'unsupported' ? 'not-requested' : answer;
  }

  requestSensorPermission(): Promise<SensorAnswer> {
    // Asking again lifts the revocation whatever the answer is; the counter's state then tells
    // whether steps can be read.
    this.isRevoked = false;
    return this.counter.requestSensor();
  }

  async readRange(range: ReadRange): Promise<HealthSample[]> {
    if (this.isRevoked || range.metric !== 'steps') return [];
    const samples = await this.counter.read(range);
    // Counts as a sync even when there are no samples; a read that throws leaves the earlier time
    // in place.
    this.lastSyncAt = new Date().toISOString();
    return samples;
  }

  async readStepsWindow(window: StepsWindow): Promise<number | null> {
    if (this.isRevoked) return null;
    const steps = await this.counter.readWindow(window);
    if (steps !== null) this.lastSyncAt = new Date().toISOString();
    return steps;
  }

  async startLive(live: LiveSteps): Promise<(() => void) | null> {
    return this.isRevoked ? null : this.counter.start(live);
  }

  async revoke(): Promise<void> {
    // Set before `forget`, and kept because a phone has nothing to forget: there, the flag alone
    // stops the reads.
    this.isRevoked = true;
    this.counter.forget();
  }
}

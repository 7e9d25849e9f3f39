import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { createLatestTask } from '@/platform/latest-task';
import { runtimePermissions } from '@/platform/runtime-permissions';
import type { RecordedDay, RecorderStatus, StepRecorder } from '@/platform/step-recorder/types';
import { dateKeyOf, endOfZonedDay } from '@/store/days';
import { ANDROID_PHONE_SOURCE_ID } from '@/store/step-source-choice';
import { stepCount, validStepsWindow } from '../steps-window';
import type {
  HealthAdapter,
  HealthMetric,
  HealthSample,
  HealthStatus,
  LiveSteps,
  PermissionWord,
  ReadRange,
  StepsWindow,
} from '../types';
import { beginRecorderStart, loadStepRecorder, stopAndroidRecording } from './step-recorder';

const LIVE_INTERVAL_MS = 15_000;

type State = Pick<HealthStatus, 'availability' | 'permissions' | 'noteKey'>;

const STATES = {
  available: {
    availability: 'available',
    permissions: 'not-requested',
    noteKey: 'health.status.androidRecorderAvailable',
  },
  disabled: {
    availability: 'needs-permission',
    permissions: 'not-requested',
    noteKey: 'health.status.androidRecorderDisabled',
  },
  'permission-required': {
    availability: 'needs-permission',
    permissions: 'denied',
    noteKey: 'health.status.androidRecorderPermission',
  },
  'owner-mismatch': {
    availability: 'needs-permission',
    permissions: 'not-requested',
    noteKey: 'health.status.androidRecorderOwnerMismatch',
  },
  'play-services-unavailable': {
    availability: 'provider-not-installed',
    permissions: 'not-requested',
    noteKey: 'health.status.androidRecorderServices',
  },
  unavailable: {
    availability: 'provider-not-installed',
    permissions: 'not-requested',
    noteKey: 'health.status.androidRecorderUnavailable',
  },
} as const satisfies Record<RecorderStatus['availability'], State>;

const MISSING: State = {
  availability: 'platform-unsupported',
  permissions: 'not-applicable',
  noteKey: 'health.status.androidRecorderMissing',
};
const UNREADABLE: State = { ...STATES.unavailable, permissions: 'not-applicable' };

/** Instants of one form, which is how samples are compared. */
const instant = (text: string) => new Date(text).toISOString();

/** Steps that this phone records by itself for one owner, from the moment it is switched on. */
export class AndroidPedometerAdapter implements HealthAdapter {
  readonly id = 'android-pedometer';
  readonly isForegroundOnly = false;
  private readonly accesses = createLatestTask();
  /** Until the access is given back: whatever began before that no longer counts. */
  private access = this.accesses.start();
  private active = false;

  constructor(
    private readonly ownerId: string,
    private readonly timeZone: string,
  ) {}

  async getStatus(): Promise<HealthStatus> {
    const recorder = await loadStepRecorder();
    if (!recorder) return this.statusOf(MISSING);
    try {
      const native = await recorder.getStatusAsync(this.ownerId);
      // Days that were cut in another zone are not this owner's days.
      const isElsewhere = native.availability === 'available' && native.timeZone !== this.timeZone;
      return this.statusOf(STATES[isElsewhere ? 'disabled' : native.availability], native);
    } catch {
      return this.statusOf(UNREADABLE);
    }
  }

  private statusOf(state: State, native?: RecorderStatus): HealthStatus {
    this.active = native !== undefined && this.isLive(native);
    return {
      adapterId: this.id,
      isLiveConnection: this.active,
      ...state,
      permissions: this.active ? 'granted' : state.permissions,
      grantedMetrics: this.active ? ['steps'] : [],
      lastSyncAt: native?.ownerMatches ? native.lastSyncAt : null,
    };
  }

  private isLive(native: RecorderStatus): boolean {
    return (
      native.availability === 'available' &&
      native.enabled &&
      native.subscriptionActive &&
      native.ownerMatches &&
      native.timeZone === this.timeZone
    );
  }

  async requestPermissions(metrics: readonly HealthMetric[]): Promise<PermissionWord> {
    if (!metrics.includes('steps')) return 'not-applicable';
    const { signal, isOvertaken } = beginRecorderStart(this.ownerId);
    const recorder = await loadStepRecorder();
    if (!recorder) return 'not-applicable';
    try {
      if (signal.aborted || !(await this.mayCount(signal)) || signal.aborted) return 'denied';
      const native = await recorder.startAsync(this.ownerId, this.timeZone);
      if (!signal.aborted) {
        this.active = this.isLive(native);
        return this.active ? 'granted' : 'denied';
      }
      // Stopped while it was starting. A newer start, though, goes on with this recording.
      if (!isOvertaken()) await recorder.stopAsync(this.ownerId);
    } catch {
      if (!isOvertaken()) this.active = false;
    }
    return 'denied';
  }

  private async mayCount(signal: AbortSignal): Promise<boolean> {
    if ((await runtimePermissions.read('activity')).granted) return true;
    return !signal.aborted && (await runtimePermissions.request('activity')).granted;
  }

  async requestSensorPermission() {
    const answer = await this.requestPermissions(['steps']);
    return answer === 'not-requested' ? 'denied' : answer;
  }

  needsUserGesture(): boolean {
    return !this.active;
  }

  hasSignal(): boolean {
    return this.active;
  }

  async readRange(range: ReadRange): Promise<HealthSample[]> {
    if (range.metric !== 'steps') return [];
    const days = await this.read(range, (recorder) =>
      recorder.readDaysAsync(this.ownerId, range.from, range.to, this.timeZone),
    );
    const sound = (days ?? []).filter((day) => this.isSound(day, range));
    const lived = await Promise.all(sound.map((day) => this.partSince(range.since, day)));
    return lived.flat().map((day) => this.toSample(day));
  }

  private async partSince(since: Date | undefined, day: RecordedDay): Promise<RecordedDay[]> {
    if (!since || since <= new Date(day.startAt)) return [day];
    const { ownerId, timeZone } = this;
    const end = new Date(day.endAt);
    const count = await this.readStepsWindow({ ownerId, timeZone, start: since, end });
    return count === null ? [] : [{ ...day, count, startAt: since.toISOString() }];
  }

  async readStepsWindow(window: StepsWindow): Promise<number | null> {
    if (!validStepsWindow(window)) return null;
    const steps = await this.read(window, (recorder) =>
      recorder.readStepsWindowAsync?.(
        this.ownerId,
        window.start.toISOString(),
        window.end.toISOString(),
        this.timeZone,
      ),
    );
    return stepCount(steps ?? null);
  }

  /** Nothing for another owner or zone, nor after the access was given back. */
  private async read<Answer>(
    { ownerId, timeZone }: Pick<ReadRange, 'ownerId' | 'timeZone'>,
    ask: (recorder: StepRecorder) => Promise<Answer> | undefined,
  ): Promise<Answer | undefined> {
    if (ownerId !== this.ownerId || timeZone !== this.timeZone) return undefined;
    const { access } = this;
    const recorder = await loadStepRecorder();
    const answer = recorder ? await ask(recorder) : undefined;
    return access.aborted ? undefined : answer;
  }

  /** A record that is no count of its own day would be added to another one. */
  private isSound(day: RecordedDay, { from, to }: ReadRange): boolean {
    const start = Date.parse(day.startAt);
    const end = Date.parse(day.endAt);
    return (
      day.date >= from &&
      day.date <= to &&
      stepCount(day.count) !== null &&
      start < end &&
      dateKeyOf(new Date(start), this.timeZone) === day.date &&
      end <= endOfZonedDay(day.date, this.timeZone).getTime() + 1 &&
      Date.parse(day.observedAt) >= end
    );
  }

  private toSample({ date, count, startAt, endAt, observedAt }: RecordedDay): HealthSample {
    return {
      id: `${this.ownerId}:${ANDROID_PHONE_SOURCE_ID}:${this.timeZone}:${date}`,
      ownerId: this.ownerId,
      metric: 'steps',
      sourceRecordId: `${this.timeZone}:${date}`,
      source: {
        sourceId: ANDROID_PHONE_SOURCE_ID,
        kind: 'phone',
        displayName: he.health.androidRecorderSource,
        version: '1',
      },
      startAt: instant(startAt),
      endAt: instant(endAt),
      value: count,
      unit: 'count',
      receivedAt: instant(observedAt),
      revision: Date.parse(observedAt),
    };
  }

  async startLive({ ownerId, timeZone, onUpdate }: LiveSteps): Promise<(() => void) | null> {
    if (ownerId !== this.ownerId || timeZone !== this.timeZone) return null;
    if (!(await this.getStatus()).isLiveConnection) return null;
    const isInFront = () => ['active', 'unknown'].includes(appState.current());
    const timer = setInterval(() => isInFront() && onUpdate(), LIVE_INTERVAL_MS);
    const stopListening = appState.subscribe((state) => {
      if (state === 'active') onUpdate();
    });
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }

  async revoke(): Promise<void> {
    this.access = this.accesses.start();
    this.active = false;
    await stopAndroidRecording(this.ownerId);
  }
}

/*
 * Serves the phone's own step records as health samples, for one owner and one time zone fixed at
 * construction. `getStatus` and `requestPermissions` ask the native recorder and keep the outcome
 * in `active`, from which the synchronous `needsUserGesture` and `hasSignal` answer. Both kinds of
 * read pass through `read`, which compares owner and zone before the native call and looks for a
 * revocation after it; day records are then checked before they become samples. `revoke` cuts off
 * the reads under way before it stops the recording.
 */
import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { onReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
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
import {
  beginRecorderStart,
  getStepRecorder,
  inRecorderTurn,
  stopAndroidRecording,
} from './step-recorder';

/**
 * Time between two polls in `startLive`: 15 seconds, so a screen in front is told to read again
 * four times a minute.
 */
const LIVE_INTERVAL_MS = 15_000;

type State = Pick<HealthStatus, 'availability' | 'permissions' | 'noteKey'>;

/**
 * `satisfies` makes the compiler demand an entry for each availability the recorder can report, so
 * the lookup in `getStatus` can't miss. The permissions given here hold while the recording isn't
 * live; `statusOf` puts 'granted' in their place when it is.
 */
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
/**
 * Used when the native status call fails: it shows as an unavailable recorder, but with no
 * permission to ask for.
 */
const UNREADABLE: State = { ...STATES.unavailable, permissions: 'not-applicable' };

/** Samples are compared as text, so all instants need the same format. */
const instant = (text: string) => new Date(text).toISOString();

/** Reads the steps that the phone records by itself, for the owner who started the recording. */
export class AndroidPedometerAdapter implements HealthAdapter {
  readonly id = 'android-pedometer';
  readonly isForegroundOnly = false;
  /** Aborted by `revoke`: reads that began before return nothing. */
  private access = new AbortController();
  /**
   * A snapshot from the last status check or start. If the recording ends natively, this stays
   * true until one of them runs again or `revoke` clears it.
   */
  private active = false;

  constructor(
    private readonly ownerId: string,
    private readonly timeZone: string,
  ) {}

  async getStatus(): Promise<HealthStatus> {
    const recorder = await getStepRecorder();
    if (!recorder) return this.statusOf(MISSING);
    try {
      const native = await recorder.getStatusAsync(this.ownerId);
      // A recording started in another time zone has other days.
      const isElsewhere = native.availability === 'available' && native.timeZone !== this.timeZone;
      // With 'Asia/Jerusalem' here and a recording available in 'Europe/Paris', the state is
      // 'disabled', so the owner is asked to start again.
      return this.statusOf(STATES[isElsewhere ? 'disabled' : native.availability], native);
    } catch (reason) {
      logFailure('reading the state of the step recorder')(reason);
      return this.statusOf(UNREADABLE);
    }
  }

  /**
   * Refreshes `active` as a side effect; without a native status it becomes false. The last sync
   * time is passed on just for a recording of this owner, so that another owner's doesn't show up
   * here.
   */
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

  /**
   * An available recorder may still be switched off, unsubscribed, or recording for another owner
   * or zone, so all five conditions must hold before it counts as live.
   */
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
    // Taken before the first await, so that an abort while the recorder loads or the permission
    // dialog is open is noticed below.
    const signal = beginRecorderStart(this.ownerId);
    const recorder = await getStepRecorder();
    if (!recorder) return 'not-applicable';
    try {
      if (!(await this.ensureAllowed(signal))) return 'denied';
      const native = await inRecorderTurn(async () => {
        // Waiting for the turn can take a while; this check keeps a start that was aborted
        // meanwhile from reaching the recorder.
        signal.throwIfAborted();
        return recorder.startAsync(this.ownerId, this.timeZone);
      });
      // Checked again because the abort may come during the native start, and its outcome must
      // then not overwrite `active`.
      signal.throwIfAborted();
      this.active = this.isLive(native);
      return this.active ? 'granted' : 'denied';
    } catch (reason) {
      // An abort is an expected end, so it isn't logged, and `active` is left to whoever caused
      // the abort.
      if (signal.aborted) return 'denied';
      logFailure('starting the step recorder')(reason);
      this.active = false;
      return 'denied';
    }
  }

  private async ensureAllowed(signal: AbortSignal): Promise<boolean> {
    // Reading first avoids a dialog when the permission is already there.
    if ((await runtimePermissions.read('activity')).granted) return true;
    signal.throwIfAborted();
    return (await runtimePermissions.request('activity')).granted;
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
    // The filter must run before the mapping: `toISOString` throws on an invalid date, and
    // `isValid` has dropped such records by then.
    return (days ?? []).filter((day) => this.isValid(day, range)).map((day) => this.toSample(day));
  }

  async readStepsWindow(window: StepsWindow): Promise<number | null> {
    if (!validStepsWindow(window)) return null;
    // The window query is optional on the recorder; where it is absent, the call gives undefined,
    // which ends as null in `stepCount`.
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

  /** Undefined for another owner or time zone, and if `revoke` was called meanwhile. */
  private async read<Answer>(
    { ownerId, timeZone }: Pick<ReadRange, 'ownerId' | 'timeZone'>,
    query: (recorder: StepRecorder) => Promise<Answer> | undefined,
  ): Promise<Answer | undefined> {
    if (ownerId !== this.ownerId || timeZone !== this.timeZone) return undefined;
    // Taken before any await, since `revoke` replaces the controller: read afterwards,
    // `this.access` would be the new one, and the revocation would go unseen.
    const { signal } = this.access;
    const recorder = await getStepRecorder();
    const answer = recorder ? await query(recorder) : undefined;
    return signal.aborted ? undefined : answer;
  }

  /** A record that reaches beyond its own day would be counted for another one. */
  private isValid(day: RecordedDay, { from, to }: ReadRange): boolean {
    // An unreadable time parses to NaN, which fails each comparison below, so such a record is
    // rejected without a check of its own. The day's end may lie up to one millisecond after what
    // `endOfZonedDay` gives.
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

  /**
   * The id depends on owner, zone and date, so repeated reads of a day give the same id, while a
   * later observation gives a higher revision.
   */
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
    // The timer keeps running in the background but skips the update there; `onReturn` makes up
    // for it at once when the app comes back.
    const timer = setInterval(() => isInFront() && onUpdate(), LIVE_INTERVAL_MS);
    const stopListening = onReturn(onUpdate);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }

  async revoke(): Promise<void> {
    this.access.abort();
    // A fresh controller lets reads that begin after this point work again.
    this.access = new AbortController();
    this.active = false;
    await stopAndroidRecording(this.ownerId);
  }
}

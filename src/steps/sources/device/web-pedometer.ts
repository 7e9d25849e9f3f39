/*
 * Counts steps from the motion readings of an open page and offers them as health samples. A
 * reading goes through the detector, confirmed steps are added to the bucket of the current hour,
 * and flush writes the buckets to storage and reports today's total. Listening and the wake lock
 * are separate: a hidden page loses the lock but keeps its listeners, and asks for the lock again
 * when it becomes active.
 */
import { appState } from '@/platform/app-state';
import { logFailure } from '@/platform/log-failure';
import type { MotionReading, PageMotion } from '@/platform/step-sensors/types';
import { DAY_MS } from '@/platform/time-units';
import { type DateKey, dateKeyOf } from '@/store/days';
import type { HealthSample, HealthSource } from '../../types';
import {
  bucketAt,
  fromStored,
  parseBucketKey,
  periodOf,
  type StepBuckets,
  toStored,
} from './step-buckets';
import { StepDetector } from './step-detector';

/**
 * Shortest time between two saves caused by readings. Pausing and stopping save without waiting.
 */
const FLUSH_MS = 4000;
const KEPT_MS = 45 * DAY_MS;

export const WEB_PEDOMETER_SOURCE: HealthSource = {
  sourceId: 'ovra.browser.motion',
  kind: 'phone',
  displayName: 'חיישן התנועה בדפדפן',
  version: '1',
};

const storageKey = (ownerId: string) => `ovra.pedometer.v1.${ownerId}`;

/** Counts one owner's steps while the page is open, and keeps them in local storage. */
export class WebPedometer {
  private readonly detector = new StepDetector();
  private readonly buckets: StepBuckets;
  private isChanged = false;
  private savedAt = 0;
  private movedAt: number | null = null;
  private stopListening: (() => void) | null = null;
  private isAwakeWanted = false;
  private releaseWakeLock: (() => void) | null = null;

  constructor(
    private readonly motion: PageMotion,
    readonly ownerId: string,
    private timeZone: string,
    private onUpdate: (stepsToday: number) => void = () => undefined,
  ) {
    this.buckets = fromStored(motion.readText(storageKey(ownerId)));
  }

  get isRunning(): boolean {
    return this.stopListening !== null;
  }

  get hasSignal(): boolean {
    return this.movedAt !== null;
  }

  get isKeepingAwake(): boolean {
    return this.releaseWakeLock !== null;
  }

  get msSinceMotion(): number | null {
    return this.movedAt === null ? null : Date.now() - this.movedAt;
  }

  setTimeZone(timeZone: string) {
    this.timeZone = timeZone;
  }

  setOnUpdate(onUpdate: (stepsToday: number) => void) {
    this.onUpdate = onUpdate;
  }

  /**
   * A second call keeps the listeners and only applies keepAwake, so no reading is counted twice.
   * False means that nothing was started.
   */
  start(keepAwake: boolean): boolean {
    if (!this.motion.isSupported()) return false;
    if (!this.stopListening) {
      const stopMotion = this.motion.listen((reading) => this.count(reading));
      const stopState = appState.subscribe((state) => {
        if (state === 'active') this.holdAwake();
        else this.pause();
      });
      this.stopListening = () => {
        stopMotion();
        stopState();
      };
    }
    this.setKeepAwake(keepAwake);
    return true;
  }

  /**
   * Saves last, once the listeners are gone, so that steps confirmed since the previous save are
   * kept.
   */
  stop() {
    this.setKeepAwake(false);
    this.stopListening?.();
    this.stopListening = null;
    this.flush();
  }

  private count(reading: MotionReading) {
    const now = new Date();
    // Set for each reading, even without a step: it tells that the sensor delivers data at all.
    this.movedAt = now.getTime();
    const steps = this.detector.push(reading);
    if (steps > 0) {
      // The bucket comes from the clock and not from the reading's own time. The steps of a
      // warm-up all go into the hour in which the last of them was confirmed.
      const key = bucketAt(now, dateKeyOf(now, this.timeZone), this.timeZone);
      this.buckets.set(key, (this.buckets.get(key) ?? 0) + steps);
      this.isChanged = true;
    }
    if (now.getTime() - this.savedAt > FLUSH_MS) this.flush();
  }

  /** A hidden page gets no readings, and the browser has released its wake lock. */
  private pause() {
    // Forgetting the old lock lets holdAwake request a new one; it does nothing while a release
    // function is held.
    this.releaseWakeLock = null;
    // Steps on both sides of the pause must not form one chain, so a walk has to warm up again.
    this.detector.resetStream();
    this.flush();
  }

  flush() {
    if (!this.isChanged) return;
    const now = Date.now();
    const oldest = dateKeyOf(new Date(now - KEPT_MS), this.timeZone);
    for (const key of this.buckets.keys()) {
      const place = parseBucketKey(key);
      // Day keys such as 2026-03-01 sort by date when compared as text. Deleting from a Map while
      // going through its keys is allowed.
      if (!place || place.day < oldest) this.buckets.delete(key);
    }
    this.motion.writeText(storageKey(this.ownerId), toStored(this.buckets));
    this.isChanged = false;
    this.savedAt = now;
    this.onUpdate(this.stepsOn(dateKeyOf(new Date(now), this.timeZone)));
  }

  setKeepAwake(on: boolean) {
    // Set before anything else, because a request that is still pending reads it to decide whether
    // to keep or release its lock.
    this.isAwakeWanted = on;
    if (on) {
      this.holdAwake();
    } else {
      this.releaseWakeLock?.();
      this.releaseWakeLock = null;
    }
  }

  private holdAwake() {
    if (!this.isAwakeWanted || this.releaseWakeLock || !this.motion.canKeepAwake()) return;
    this.motion
      .keepAwake()
      .then((release) => {
        // Switched off, or acquired a second time, while the request was pending.
        if (this.isAwakeWanted && !this.releaseWakeLock) this.releaseWakeLock = release;
        else release();
      })
      .catch(logFailure('keeping the screen on'));
  }

  stepsOn(day: DateKey): number {
    return [...this.buckets]
      .filter(([key]) => parseBucketKey(key)?.day === day)
      .reduce((sum, [, steps]) => sum + steps, 0);
  }

  /**
   * Both days are included. The id comes from the bucket key, so reading the same hour again gives
   * the same id with a newer value. A bucket only grows while it exists, which makes its count
   * usable as a revision.
   */
  readSamples(ownerId: string, from: DateKey, to: DateKey): HealthSample[] {
    const receivedAt = new Date().toISOString();
    return [...this.buckets]
      .flatMap(([key, steps]): HealthSample[] => {
        const place = parseBucketKey(key);
        if (!place || place.day < from || place.day > to) return [];
        return [
          {
            id: `web-steps-${key}`,
            ownerId,
            metric: 'steps',
            sourceRecordId: key,
            source: WEB_PEDOMETER_SOURCE,
            ...periodOf(place, this.timeZone),
            value: steps,
            unit: 'count',
            receivedAt,
            revision: steps + 1,
          },
        ];
      })
      .sort((a, b) => Number(a.startAt > b.startAt) - Number(a.startAt < b.startAt));
  }

  clear() {
    this.buckets.clear();
    // With no change pending, a later flush won't write an empty record back.
    this.isChanged = false;
    this.motion.writeText(storageKey(this.ownerId), null);
  }
}

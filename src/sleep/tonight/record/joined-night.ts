import { type ActivityEpoch, EPOCH_MS, toActivityEpochs } from '@/sleep/measure/activity-epochs';
import { MIN_COVERAGE_PERCENT } from '@/sleep/measure/sleep-measurement';
import { assessStoredNight, storedWindow } from '@/sleep/measure/stored-night-assessment';
import type { NightSoundEvent } from '@/sleep/sound/night-audio';
import type { SleepNight } from '@/sleep/stored-night';
import { addDays, type DateKey, dateKeyOf, minuteOfDayInZone } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import type { ActiveNight, RecordingSegment } from './active-night-record';
import { LEFT_ALONE_MINUTES, LONGEST_NIGHT_MS } from './night-end';

/** Whoever lies down from then on goes to bed. */
const EVENING_MINUTE = 20 * 60;
/** Until then it is night, however long somebody was awake in it. */
const MORNING_MINUTE = 6 * 60;
/** Whoever lies down again later than this after they got up in the morning takes a nap. */
const LONGEST_WAKING_MS = 90 * EPOCH_MS;
/** A shorter one was begun by mistake. */
const SHORTEST_PART_MS = 15 * EPOCH_MS;

type DayKeyOf = (instant: Date, timeZone: string) => DateKey;

/** The day of an instant, in ms, as the function tells it. */
export const nightDateKey = (instant: number, timeZone: string, dayKeyOf: DayKeyOf): DateKey =>
  dayKeyOf(new Date(instant), timeZone);

/** The day on which a night began. */
export const nightKeyFor = nightDateKey;

/**
 * The day on which a night ends, or is to end: whoever gets up before midnight lies down again after
 * it.
 */
export function dateOfNight(startedAt: number, finishedAt: number, timeZone: string): DateKey {
  const date = nightDateKey(finishedAt, timeZone, dateKeyOf);
  const isEvening =
    nightKeyFor(startedAt, timeZone, dateKeyOf) === date &&
    minuteOfDayInZone(new Date(startedAt), timeZone) >= EVENING_MINUTE &&
    finishedAt - startedAt >= SHORTEST_PART_MS;
  return isEvening ? addDays(date, 1) : date;
}

/**
 * What was measured badly would only spoil the other part. A few hours without a movement are no sign
 * of that: somebody may sleep calmly.
 */
function isPart(night: SleepNight): boolean {
  const { timeInBedMinutes } = night;
  const { reason, coveragePercent } = assessStoredNight(night);
  const isStill = reason === 'no-motion' || reason === 'insufficient-motion';
  return (
    timeInBedMinutes * EPOCH_MS >= SHORTEST_PART_MS &&
    coveragePercent >= MIN_COVERAGE_PERCENT &&
    reason !== 'gaps' &&
    (!isStill || timeInBedMinutes < LEFT_ALONE_MINUTES)
  );
}

/** Whether somebody only got up between the two, and slept one night. */
export function isSameNight(stored: SleepNight, next: SleepNight): boolean {
  const first = storedWindow(stored);
  const second = storedWindow(next);
  const minute = minuteOfDayInZone(new Date(second.startAt), next.timezone);
  const isNight = minute < MORNING_MINUTE || minute >= EVENING_MINUTE;
  return (
    isPart(stored) &&
    isPart(next) &&
    // Both hold the minute in which somebody only turned round.
    second.startAt >= first.endAt - EPOCH_MS &&
    (isNight || second.startAt - first.endAt <= LONGEST_WAKING_MS) &&
    second.endAt - first.startAt <= LONGEST_NIGHT_MS
  );
}

/** Between the two parts somebody was up, which no sensor has to tell. */
function minutesUp(before: readonly ActivityEpoch[], after: readonly ActivityEpoch[]) {
  const minutes: ActivityEpoch[] = [];
  const end = after[0]?.t ?? 0;
  for (let t = (before.at(-1)?.t ?? end) + EPOCH_MS; t < end; t += EPOCH_MS) {
    minutes.push({ t, activity: 100 });
  }
  return minutes;
}

type Heard = {
  recordings: readonly SleepRecordingRow[];
  sounds: readonly NightSoundRow[];
};

/** What was heard belongs to the recording that ran then, which may be listened to once more. */
function segmentsOf({ recordings, sounds }: Heard): RecordingSegment[] {
  return recordings.map(({ uri, startedAt, endedAt }, index) => {
    const start = Date.parse(startedAt);
    const next = recordings[index + 1]?.startedAt ?? '9';
    const heard = sounds.filter(({ startAt }) => startAt >= startedAt && startAt < next);
    return {
      uri,
      startedAt: start,
      // One that ends as it starts is one whose length nobody knows.
      durationMs: Date.parse(endedAt) - start || null,
      events: heard.map(({ kind, startAt, endAt, peakDb, confidence }) => ({
        kind: kind as NightSoundEvent['kind'],
        startT: Date.parse(startAt) - start,
        endT: Date.parse(endAt) - start,
        peakDb,
        confidence,
      })),
    };
  });
}

/** The night that began with the stored one and ended with the other. */
export function joinNights(stored: SleepNight, heard: Heard, next: ActiveNight): ActiveNight {
  const before = toActivityEpochs(stored.epochs);
  // The minute that both hold counts once.
  const after = next.epochs.filter(({ t }) => t > (before.at(-1)?.t ?? 0));
  return {
    ...next,
    startedAt: Date.parse(stored.inBedAt),
    epochs: [...before, ...minutesUp(before, after), ...after],
    recordingSegments: [...segmentsOf(heard), ...next.recordingSegments],
  };
}

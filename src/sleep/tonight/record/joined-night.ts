import { type ActivityEpoch, EPOCH_MS, toActivityEpochs } from '@/sleep/measure/activity-epochs';
import { MIN_COVERAGE_PERCENT } from '@/sleep/measure/sleep-measurement';
import { assessStoredNight, storedWindow } from '@/sleep/measure/stored-night-assessment';
import type { NightSoundEvent } from '@/sleep/sound/night-audio';
import type { SleepNight } from '@/sleep/stored-night';
import { addDays, type DateKey, dateKeyOf, minuteOfDayInZone } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import type { ActiveNight, RecordingSegment } from './active-night-record';
import { LEFT_ALONE_MINUTES, LONGEST_NIGHT_MS } from './night-end';

/** A night that starts from this minute of the day on belongs to the next date. */
const EVENING_MINUTE = 20 * 60;
/** Before this minute of the day, a waking of any length interrupts the night and does not end it. */
const MORNING_MINUTE = 6 * 60;
/** In the morning, going back to bed after a longer waking is a nap. */
const LONGEST_WAKING_MS = 90 * EPOCH_MS;
/** A shorter part was started by mistake. */
const SHORTEST_PART_MS = 15 * EPOCH_MS;

type DayKeyOf = (instant: Date, timeZone: string) => DateKey;

/** `instant` is in ms. */
export const nightDateKey = (instant: number, timeZone: string, dayKeyOf: DayKeyOf): DateKey =>
  dayKeyOf(new Date(instant), timeZone);

/** The date on which a night began. */
export const nightKeyFor = nightDateKey;

/**
 * The date on which a night ends. One that started in the evening and ended before midnight counts for
 * the next date, as the first part of the night that follows.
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
 * Whether the night may be joined with another part: one with gaps would make the whole unusable. A few
 * hours without movement are no sign of a bad measurement.
 */
function canBeJoined(night: SleepNight): boolean {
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

/** Whether the next part continues the stored night, which was only interrupted by getting up. */
export function isSameNight(stored: SleepNight, next: SleepNight): boolean {
  const first = storedWindow(stored);
  const second = storedWindow(next);
  const minute = minuteOfDayInZone(new Date(second.startAt), next.timezone);
  const isNight = minute < MORNING_MINUTE || minute >= EVENING_MINUTE;
  return (
    canBeJoined(stored) &&
    canBeJoined(next) &&
    // Both may contain the minute between them.
    second.startAt >= first.endAt - EPOCH_MS &&
    (isNight || second.startAt - first.endAt <= LONGEST_WAKING_MS) &&
    second.endAt - first.startAt <= LONGEST_NIGHT_MS
  );
}

/** Fills the time between the parts with awake minutes. */
function awakeMinutesBetween(before: readonly ActivityEpoch[], after: readonly ActivityEpoch[]) {
  const minutes: ActivityEpoch[] = [];
  const end = after[0]?.t ?? 0;
  for (let t = (before.at(-1)?.t ?? end) + EPOCH_MS; t < end; t += EPOCH_MS) {
    minutes.push({ t, activity: 100 });
  }
  return minutes;
}

type NightAudio = {
  recordings: readonly SleepRecordingRow[];
  sounds: readonly NightSoundRow[];
};

/** Turns stored recordings and sounds back into segments, to be analyzed with the joined night. */
function segmentsOf({ recordings, sounds }: NightAudio): RecordingSegment[] {
  return recordings.map(({ uri, startedAt, endedAt }, index) => {
    const start = Date.parse(startedAt);
    const next = recordings[index + 1]?.startedAt ?? '9';
    const ownSounds = sounds.filter(({ startAt }) => startAt >= startedAt && startAt < next);
    return {
      uri,
      startedAt: start,
      // An unknown duration was stored as an end equal to the start.
      durationMs: Date.parse(endedAt) - start || null,
      events: ownSounds.map(({ kind, startAt, endAt, peakDb, confidence }) => ({
        kind: kind as NightSoundEvent['kind'],
        startT: Date.parse(startAt) - start,
        endT: Date.parse(endAt) - start,
        peakDb,
        confidence,
      })),
    };
  });
}

/** Prepends the stored part to the night that has just ended. */
export function joinNights(stored: SleepNight, audio: NightAudio, next: ActiveNight): ActiveNight {
  const before = toActivityEpochs(stored.epochs);
  // A minute in both parts counts once.
  const after = next.epochs.filter(({ t }) => t > (before.at(-1)?.t ?? 0));
  return {
    ...next,
    startedAt: Date.parse(stored.inBedAt),
    epochs: [...before, ...awakeMinutesBetween(before, after), ...after],
    recordingSegments: [...segmentsOf(audio), ...next.recordingSegments],
  };
}

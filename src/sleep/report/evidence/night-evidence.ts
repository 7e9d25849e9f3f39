/*
 * Combines a night's motion epochs, sounds, recordings and breathing windows into one summary for
 * the report. Motion becomes a map of measured minutes, sounds and recordings become intervals cut
 * to the night, and both feed the chart's buckets, the totals and the rest estimate. `restOfNight`
 * does only the last of these, and `analyzeNightEvidence` calls it after checking the owner and
 * the span.
 */
import { MINUTE_MS } from '@/platform/time-units';
import { clip, lengthOf, union } from '@/sleep/intervals';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';
import {
  coveredMinutes,
  type MeasuredMinute,
  measuredMinutesWithin,
  minuteSpan,
} from '@/sleep/measure/observed-motion';
import type { AcousticRhythmWindow, NightAudioAnalysis } from '@/sleep/sound/night-audio';
import type { DateKey } from '@/store/days';
import { acousticRhythm, steadyBreathing } from './breathing-rhythm';
import { evidenceBuckets } from './evidence-buckets';
import { heardSounds, type RecordingRow, recordedParts, type SoundRow } from './heard-sounds';
import { describeQuiet, describeSnoring, minutesIn } from './quiet-and-snoring';
import { estimateCombinedRest, type RestEstimate } from './rest-estimate';

/**
 * One day, which is still allowed.
 */
const MAX_SPAN_MS = 1440 * MINUTE_MS;

type ObservedNight = {
  ownerId: string;
  date: DateKey;
  startedAt: number;
  endedAt: number;
  epochs: readonly ActivityEpoch[];
  sounds: readonly SoundRow[];
  acousticRhythmWindows?: readonly AcousticRhythmWindow[] | null;
};

/** The longest rest by motion and sound: all that statistics need of a night's evidence. */
export function restOfNight(night: ObservedNight): RestEstimate | null {
  const { startedAt, endedAt, epochs, acousticRhythmWindows } = night;
  const span = { startT: startedAt, endT: endedAt };
  const minutes = measuredMinutesWithin(epochs, span);
  const breathing = steadyBreathing(acousticRhythmWindows ?? [], minutes, span);
  // Rest needs the stricter `clearSnores`, while the snoring totals below use `snores`, which
  // accepts a lower confidence.
  const snores = heardSounds(night.sounds, night, span, 'clearSnores');
  return estimateCombinedRest({
    startedAt,
    endedAt,
    epochs,
    audio: [
      ...snores.map((snore) => ({ ...snore, kind: 'snore' as const })),
      ...breathing.map((window) => ({ ...window, kind: 'rhythm' as const })),
    ],
  });
}

/**
 * Summarizes motion and sound from `startedAt` to `endedAt`, also of a night without a sleep estimate.
 * Instants are in ms; null means unknown.
 */
export function analyzeNightEvidence(
  night: ObservedNight & {
    recordings: readonly RecordingRow[];
    audioAnalysis?: NightAudioAnalysis | null;
  },
) {
  const { ownerId, startedAt, endedAt, epochs, audioAnalysis } = night;
  const span = { startT: startedAt, endT: endedAt };
  // Written as a negated range so that a NaN length is rejected too; `length <= 0` would let it
  // through. A positive length also keeps `evidenceBuckets` from dividing by zero.
  if (!ownerId || !(lengthOf(span) > 0 && lengthOf(span) <= MAX_SPAN_MS)) return null;

  const minutes = measuredMinutesWithin(epochs, span);
  // Looks at measured minutes only, so a gap counts neither as moving nor as still. Minutes are
  // cut to the span, then neighbours are joined, which lets a long still stretch appear as one
  // interval.
  const intervalsWhere = (passes: (measured: MeasuredMinute, minute: number) => boolean) => {
    const passing = [...minutes].filter(([minute, measured]) => passes(measured, minute));
    return union(
      clip(
        passing.map(([minute]) => minuteSpan(minute)),
        span,
      ),
    );
  };
  const measured = intervalsWhere(() => true);
  const moving = intervalsWhere(({ moved }) => moved);

  const snores = heardSounds(night.sounds, night, span, 'snores');
  const otherSounds = heardSounds(night.sounds, night, span, 'otherSounds');
  // Joining both kinds keeps a snore that overlaps speech from counting as two events.
  const sounds = union([...snores, ...otherSounds]);
  // Whole minutes touched by a snore: one that crosses a minute border marks both minutes.
  const snoreMinutes = new Set(snores.flatMap(coveredMinutes));
  const soundMinutes = new Set(sounds.flatMap(coveredMinutes));
  // Touched minutes without motion data are left out, as nothing shows whether the phone moved.
  const movingAmong = (touched: ReadonlySet<number>) =>
    [...touched].filter((minute) => minutes.get(minute)?.moved).length;

  const parts = recordedParts(night.recordings, night, span);
  // `recordedParts` only cuts the recordings to the span, so overlapping ones must be joined here
  // before their time is added up.
  const recorded = union(parts.recorded);
  const perhapsRecorded = union(parts.perhapsRecorded);
  const breathing = steadyBreathing(night.acousticRhythmWindows ?? [], minutes, span);

  return {
    startedAt,
    endedAt,
    buckets: evidenceBuckets(span, {
      measured,
      moving,
      snores,
      otherSounds,
      recorded,
      perhapsRecorded,
    }),
    motionMeasuredMinutes: minutesIn(measured),
    movementMinutes: minutesIn(moving),
    ...describeQuiet(
      intervalsWhere(({ moved }) => !moved),
      snores,
    ),
    quietWithSnoreMinutes: minutesIn(
      intervalsWhere(({ moved }, minute) => !moved && snoreMinutes.has(minute)),
    ),
    ...describeSnoring(snores),
    snoreWithMovementMinutes: movingAmong(snoreMinutes),
    soundWithMovementMinutes: movingAmong(soundMinutes),
    soundEventCount: sounds.length,
    recordedMinutes: recorded.length > 0 ? minutesIn(recorded) : null,
    audioAnalysisStatus: audioAnalysis?.status ?? null,
    analyzedAudioMinutes: audioAnalysis
      ? minutesIn(union(clip(audioAnalysis.analyzedRanges, span)))
      : null,
    acousticRhythm: acousticRhythm(breathing),
    /** A phone can't measure it. */
    breathingRate: null,
    restEstimate: restOfNight(night),
  };
}

/**
 * Derived from the return value, so a change to the summary's fields reaches every user of this
 * type.
 */
export type NightEvidence = NonNullable<ReturnType<typeof analyzeNightEvidence>>;

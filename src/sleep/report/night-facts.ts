import { MINUTE_MS } from '@/platform/time-units';
import {
  assessStoredNight,
  hasUsableSleepEstimate,
  usableNightEfficiencyPercent,
} from '../measure/stored-night-assessment';
import type { ShownNight } from '../screen/read-shown-night';
import type { SleepNight } from '../to-sleep-night';
import { describeNightCycles } from './evidence/night-cycles';
import { analyzeNightEvidence } from './evidence/night-evidence';
import { buildNightTimeline, type NightTimeline } from './evidence/night-timeline';

/** In ms. */
export type Span = { startedAt: number; endedAt: number };
type Recording = { startedAt: string; endedAt: string };

const spanOf = ({ startedAt, endedAt }: Recording): Span => ({
  startedAt: Date.parse(startedAt),
  endedAt: Date.parse(endedAt),
});

/** A recording of unknown length is stored with the same start and end. */
export const hasKnownLength = (recording: Recording) => {
  const { startedAt, endedAt } = spanOf(recording);
  return endedAt > startedAt;
};

const MAX_LATE_START_MS = 5 * MINUTE_MS;
const MAX_EARLY_END_MS = 90_000;
const MAX_GAP_MS = 15_000;

/** Whether the recordings begin late, end early or have a gap. False without any recording. */
export function isRecordingPartial(
  recordings: readonly Recording[],
  night: Pick<NightTimeline, 'startedAt' | 'endedAt'> | null,
): boolean {
  const known = recordings.filter(hasKnownLength).map(spanOf);
  const [first] = known;
  const last = known.at(-1);
  if (!night || !first || !last) return false;
  return (
    first.startedAt - night.startedAt > MAX_LATE_START_MS ||
    night.endedAt - last.endedAt > MAX_EARLY_END_MS ||
    known.some(({ endedAt }, index) => (known[index + 1]?.startedAt ?? 0) - endedAt > MAX_GAP_MS)
  );
}

type AudioOfNight = {
  night: Pick<SleepNight, 'inBedAt' | 'timeInBedMinutes'> | null;
  sounds: readonly { startAt: string; endAt: string }[];
  recordings: readonly Recording[];
};

/** The time axis for the sounds of a day: its night, or else from the first sound to the last. */
export function audioSpan(shown: AudioOfNight): Span | null {
  const { night, sounds, recordings } = shown;
  if (night) {
    const startedAt = Date.parse(night.inBedAt);
    return { startedAt, endedAt: startedAt + night.timeInBedMinutes * MINUTE_MS };
  }
  const heard = [
    ...recordings,
    ...sounds.map(({ startAt: startedAt, endAt: endedAt }) => ({ startedAt, endedAt })),
  ];
  const known = heard.filter(hasKnownLength).map(spanOf);
  if (known.length > 0) {
    return {
      startedAt: Math.min(...known.map(({ startedAt }) => startedAt)),
      endedAt: Math.max(...known.map(({ endedAt }) => endedAt)),
    };
  }
  const begun = recordings.map(spanOf).find(({ startedAt }) => !Number.isNaN(startedAt));
  return begun ? { startedAt: begun.startedAt, endedAt: begun.startedAt } : null;
}

/** What the report shows of a night's sleep, calculated from the stored minutes. */
export function sleepFacts(night: SleepNight) {
  const measurement = assessStoredNight(night);
  const isUsable = hasUsableSleepEstimate(night, measurement);
  const timeline = buildNightTimeline(night, isUsable);
  return {
    measurement,
    isUsable,
    timeline,
    cycles: describeNightCycles(night.cycles, night.epochs, timeline),
    efficiency:
      timeline?.asleepAt == null ? null : usableNightEfficiencyPercent(night, measurement),
  };
}

export type SleepFacts = ReturnType<typeof sleepFacts>;

/** The motion and the sounds of a day, also without a sleep estimate. Null if nothing is stored. */
export function evidenceOf(shown: ShownNight, timeline: NightTimeline | null) {
  const { ownerId, date, night, sounds, recordings } = shown;
  const span = timeline ?? audioSpan(shown);
  if (!span) return null;
  return analyzeNightEvidence({
    ownerId,
    date,
    startedAt: span.startedAt,
    endedAt: span.endedAt,
    epochs: night?.epochs ?? [],
    sounds,
    recordings,
    acousticRhythmWindows: night?.acousticRhythmWindows,
    audioAnalysis: night?.audioAnalysis,
  });
}

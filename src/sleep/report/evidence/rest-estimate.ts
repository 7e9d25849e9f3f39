import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { contains, type Interval, lengthOf } from '@/sleep/intervals';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';
import { measuredMinutesWithin, minuteOf, minuteSpan } from '@/sleep/measure/observed-motion';

/** A sound that indicates rest. */
export type RestSound = Interval & { kind: 'snore' | 'rhythm' };

/** The longest part of the night with little movement and sounds of rest. Instants are in ms. */
export type RestEstimate = {
  startedAt: number;
  endedAt: number;
  minutes: number;
  /** The rest began between its estimated start and the first sound. */
  startRange: { fromT: number; toT: number };
  /** The movement that ended it, if the night ended soon after. */
  endRange: { fromT: number; toT: number } | null;
  source: 'movement-and-both' | 'movement-and-snoring' | 'movement-and-rhythm';
};

const MIN_REST_MS = 20 * MINUTE_MS;
const MAX_WAIT_FOR_SOUND_MS = 20 * MINUTE_MS;
const NEAR_THE_END_MS = 30 * MINUTE_MS;
const MAX_MOVING_SHARE = 0.2;
const MIN_SOUND_MINUTES = 3;
const BURST = { within: 5, moving: 3 };

/** Minutes without a long movement between them, and the moving minutes that ended them. */
type StillRun = { minutes: number[]; burst: number[] };

function stillRuns(measured: Iterable<number>, isMoving: (minute: number) => boolean): StillRun[] {
  const runs: StillRun[] = [];
  let minutes: number[] = [];
  const end = (burst: number[]) => {
    const [waking = Number.POSITIVE_INFINITY] = burst;
    runs.push({ minutes: minutes.filter((minute) => minute < waking), burst });
    minutes = [];
  };
  for (const minute of measured) {
    if (minutes.length > 0 && minutes.at(-1) !== minute - 1) end([]);
    minutes.push(minute);
    const burst = minutes.slice(-BURST.within).filter(isMoving);
    if (minutes.length >= BURST.within && burst.length >= BURST.moving) end(burst);
  }
  end([]);
  return runs;
}

const spanOf = (minutes: readonly number[], night: Interval): Interval => ({
  startT: Math.max(night.startT, minuteSpan(minutes[0] ?? Number.NaN).startT),
  endT: Math.min(night.endT, minuteSpan(minutes.at(-1) ?? Number.NaN).endT),
});

function sourceOf(sounds: readonly RestSound[]): RestEstimate['source'] {
  const snores = sounds.filter(({ kind }) => kind === 'snore').length;
  if (snores === 0) return 'movement-and-rhythm';
  return snores === sounds.length ? 'movement-and-snoring' : 'movement-and-both';
}

export function estimateCombinedRest(input: {
  startedAt: number;
  endedAt: number;
  epochs: readonly ActivityEpoch[];
  audio: readonly RestSound[];
}): RestEstimate | null {
  const night = { startT: input.startedAt, endT: input.endedAt };
  if (!(lengthOf(night) >= HOUR_MS && lengthOf(night) <= 24 * HOUR_MS)) return null;
  const measured = measuredMinutesWithin(input.epochs, night);
  const isMoving = (minute: number) => measured.get(minute)?.moved === true;

  const restIn = ({ minutes, burst }: StillRun): RestEstimate | null => {
    if (minutes.filter(isMoving).length > MAX_MOVING_SHARE * minutes.length) return null;
    const still = spanOf(minutes, night);
    const sounds = input.audio.filter(
      (sound) => contains(still, sound) && !isMoving(minuteOf(sound.startT)),
    );
    const soundMinutes = new Set(sounds.map(({ startT }) => minuteOf(startT)));
    if (soundMinutes.size < MIN_SOUND_MINUTES) return null;
    const heardAt = Math.min(...sounds.map(({ startT }) => startT));
    const rest = { ...still, startT: Math.max(still.startT, heardAt - MAX_WAIT_FOR_SOUND_MS) };
    if (lengthOf(rest) < MIN_REST_MS) return null;
    const ending = spanOf(burst, night);
    return {
      startedAt: rest.startT,
      endedAt: rest.endT,
      minutes: Math.round(lengthOf(rest) / MINUTE_MS),
      startRange: { fromT: rest.startT, toT: heardAt },
      endRange:
        night.endT - ending.startT <= NEAR_THE_END_MS
          ? { fromT: ending.startT, toT: ending.endT }
          : null,
      source: sourceOf(sounds),
    };
  };

  const rests = stillRuns(measured.keys(), isMoving).flatMap((run) => restIn(run) ?? []);
  return rests.reduce<RestEstimate | null>(
    (found, rest) => (found && found.minutes >= rest.minutes ? found : rest),
    null,
  );
}

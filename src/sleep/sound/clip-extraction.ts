import { z } from 'zod';
import { audioClips } from '@/platform/audio-clips';
import { logFailure } from '@/platform/log-failure';
import { MINUTE_MS } from '@/platform/time-units';
import { lengthOf } from '../intervals';
import { SleepOperationPool, waitForSleepOperation } from '../operations';
import type { NightSoundEvent } from './night-audio';
import { deleteNightRecordingFile } from './recording-files';
import { soundScore } from './sound-score';

const MAX_EVENT_CLIPS = 24;
/** Phones read through the recording of a whole night first, which takes seconds. */
const NIGHT_CLIP_TIMEOUT_MS = 15_000;

/** A clip starts before its sound and ends after it, for context. */
const BEFORE_MS = 3000;
const AFTER_MS = 7000;
const LONGEST_MS = 30_000;
const SHORTEST_MS = 500;
const APART_MS = MINUTE_MS;

/** In ms since the recording began. */
type ClipWindow = { eventIndex: number; startMs: number; endMs: number };

function windowAround({ startT, endT }: NightSoundEvent, durationMs: number) {
  const startMs = Math.max(0, Math.floor(startT - BEFORE_MS));
  const endMs = Math.min(durationMs, Math.ceil(Math.min(endT + AFTER_MS, startMs + LONGEST_MS)));
  return { startMs, endMs };
}

/**
 * Windows around the sounds with the highest scores, at least a minute apart, sorted by time. Of equal
 * sounds the longest are chosen, like the highlights: these play after a day only if they have a clip.
 */
export function selectNightClipWindows(
  events: readonly NightSoundEvent[],
  durationMs: number,
): ClipWindow[] {
  const candidates = events
    .map((event, eventIndex) => ({ event, eventIndex }))
    .filter(({ event: { startT, endT } }) => startT >= 0 && startT < endT && startT < durationMs)
    .sort(
      ({ event: a }, { event: b }) => soundScore(b) - soundScore(a) || lengthOf(b) - lengthOf(a),
    );
  const chosen: ClipWindow[] = [];
  for (const { event, eventIndex } of candidates) {
    if (chosen.length === MAX_EVENT_CLIPS) break;
    const { startMs, endMs } = windowAround(event, durationMs);
    const isClose = chosen.some(
      (clip) => startMs < clip.endMs + APART_MS && endMs > clip.startMs - APART_MS,
    );
    if (endMs - startMs >= SHORTEST_MS && !isClose) chosen.push({ eventIndex, startMs, endMs });
  }
  return chosen.sort((a, b) => a.startMs - b.startMs);
}

const clipPool = new SleepOperationPool<unknown>(1);

const addresses = z.array(z.string().startsWith('file://')).catch([]);

const CLIP = /^file:\/\/.*\/ovra-night-clips\/[\da-f-]{36}\.m4a$/i;

/** For clips that were finished after the timeout. */
function deleteLateClips(answer: unknown, recording: string) {
  for (const address of addresses.parse(answer)) {
    if (address !== recording && CLIP.test(address)) void deleteNightRecordingFile(address);
  }
}

async function cut(recording: string, starts: number[], ends: number[]) {
  const clips = await audioClips.load();
  if (!clips) throw new Error('Night clip extraction is unavailable');
  return clips.extractAsync(recording, starts, ends);
}

/**
 * Cuts a part of a recording to a file of its own, which the caller deletes. A file that is made after
 * the timeout goes when unused files are pruned.
 */
export async function cutPassage(
  recording: string,
  startMs: number,
  endMs: number,
): Promise<string> {
  const answer = await waitForSleepOperation(
    cut(recording, [startMs], [endMs]),
    NIGHT_CLIP_TIMEOUT_MS,
  );
  const [passage] = addresses.parse(answer);
  if (!passage) throw new Error('The recording was not cut');
  return passage;
}

/**
 * Returns the address of each event's clip, null where none was cut. A failure leaves all events
 * without clips, or rejects if `strict`, which is not used yet.
 */
export async function extractNightEventClips(
  recording: string | null,
  events: readonly NightSoundEvent[],
  durationMs: number,
  { strict = false } = {},
): Promise<(string | null)[]> {
  const clips = events.map((): string | null => null);
  const windows = selectNightClipWindows(events, durationMs);
  if (!recording || windows.length === 0) return clips;
  const starts = windows.map(({ startMs }) => startMs);
  const ends = windows.map(({ endMs }) => endMs);
  const answer = await clipPool
    .run(
      JSON.stringify([recording, starts, ends]),
      () => cut(recording, starts, ends),
      NIGHT_CLIP_TIMEOUT_MS,
      (late) => deleteLateClips(late, recording),
    )
    .catch((error) => {
      if (strict) throw error;
      logFailure('cutting the clips of a night')(error);
    });
  const made = addresses.parse(answer);
  if (made.length !== windows.length) {
    if (strict) throw new Error('Night clip extraction returned invalid paths');
    return clips;
  }
  for (const [index, { eventIndex }] of windows.entries()) clips[eventIndex] = made[index] ?? null;
  return clips;
}

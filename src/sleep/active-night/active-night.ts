import { type ActivityEpoch, LONGEST_NIGHT_MS } from '@/sleep/measure/activity-epochs';
import { nightDateKey } from '@/sleep/measure/night-analysis';
import type { NightSoundEvent } from '@/sleep/sound/night-audio';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { changeRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import {
  type ActiveNight,
  activeNightRecord,
  mergeSegments,
  type NightRef,
  type RecordingSegment,
} from './active-night-record';

/** The date on which a night began. Not used by a screen yet. */
export const nightKeyFor = nightDateKey;

/** Waits for pending writes of the owner. */
export async function getActiveNight(
  store: Store,
  ownerId: string,
  now = Date.now(),
): Promise<(ActiveNight & { stale: boolean }) | null> {
  const night = await withWorkoutOwnerLock(store, ownerId, (store) =>
    readRecord(store, activeNightRecord(ownerId)),
  );
  return night && { ...night, stale: now - night.startedAt > LONGEST_NIGHT_MS };
}

/** Rejects while another night is active, which would be lost. */
export async function startNight(
  store: Store,
  { ownerId, startedAt, alarm }: Pick<ActiveNight, 'ownerId' | 'startedAt' | 'alarm'>,
): Promise<void> {
  await changeRecord(store, activeNightRecord(ownerId), (running) => {
    if (running) throw new Error('Another night is in progress');
    return {
      ownerId,
      startedAt,
      alarm,
      alarmChosenAt: startedAt,
      endedAt: null,
      epochs: [],
      events: [],
      listening: false,
      recordingStartedAt: null,
      recordingUri: null,
      recordingSegments: [],
    };
  });
}

/** False if that night is no longer active: late data must not change another one. */
async function changeNight(
  store: Store,
  { ownerId, startedAt }: NightRef,
  change: (night: ActiveNight) => ActiveNight,
): Promise<boolean> {
  let isThere = false;
  await changeRecord(store, activeNightRecord(ownerId), (night) => {
    isThere = night?.startedAt === startedAt;
    return night && isThere ? change(night) : night;
  });
  return isThere;
}

export function changeNightAlarm(
  store: Store,
  ref: NightRef,
  change: Pick<ActiveNight, 'alarm' | 'alarmChosenAt'>,
): Promise<boolean> {
  return changeNight(store, ref, (night) => ({ ...night, ...change }));
}

/** Stores when the night was finished. Of several attempts the first one counts. */
export function endNight(store: Store, ref: NightRef, endedAt: number): Promise<boolean> {
  return changeNight(store, ref, (night) => ({ ...night, endedAt: night.endedAt ?? endedAt }));
}

/** Takes back `endNight`. */
export function continueNight(store: Store, ref: NightRef): Promise<boolean> {
  return changeNight(store, ref, (night) => ({ ...night, endedAt: null }));
}

/** An epoch replaces a stored one of the same minute. */
export function appendEpochs(
  store: Store,
  ref: NightRef,
  epochs: readonly ActivityEpoch[],
): Promise<boolean> {
  return changeNight(store, ref, (night) => {
    const minutes = new Map([...night.epochs, ...epochs].map((epoch) => [epoch.t, epoch]));
    return { ...night, epochs: [...minutes.values()].sort((a, b) => a.t - b.t) };
  });
}

/** Adds live sounds of the running recording. */
export function appendSoundEvents(
  store: Store,
  ref: NightRef,
  events: readonly NightSoundEvent[],
): Promise<boolean> {
  return changeNight(store, ref, (night) => ({
    ...night,
    events: [...night.events, ...events],
  }));
}

/**
 * Turns the latest recording into a segment, with its file and live sounds. For a recording that the
 * end of the process interrupted, the duration is unknown.
 */
export function withRecordingEnded(night: ActiveNight): ActiveNight {
  const { events, recordingUri: uri, recordingSegments } = night;
  const ended = { ...night, listening: false, events: [], recordingUri: null };
  if (events.length === 0 && !uri) return ended;
  const startedAt = night.recordingStartedAt ?? night.startedAt;
  const latest = { uri, startedAt, durationMs: null, events };
  return { ...ended, recordingSegments: mergeSegments([...recordingSegments, latest]) };
}

/** Stores that a recording to the file `uri` has started. */
export function updateNightRecording(
  store: Store,
  ref: NightRef,
  { uri, startedAt }: Pick<RecordingSegment, 'uri' | 'startedAt'>,
): Promise<boolean> {
  return changeNight(store, ref, (night) => ({
    ...withRecordingEnded(night),
    listening: true,
    recordingStartedAt: startedAt,
    recordingUri: uri,
  }));
}

/** Attaches an ended recording. Another one may have started since. */
export function saveInterruptedNightRecording(
  store: Store,
  ref: NightRef,
  segment: RecordingSegment,
): Promise<boolean> {
  return changeNight(store, ref, (night) => {
    const isLatest = segment.startedAt === night.recordingStartedAt;
    const known = isLatest ? withRecordingEnded(night) : night;
    return { ...known, recordingSegments: mergeSegments([...known.recordingSegments, segment]) };
  });
}

import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';
import type { NightSoundEvent } from '@/sleep/sound/night-audio';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { changeRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import {
  type ActiveNight,
  activeNightRecord,
  inOrder,
  type NightRef,
  type RecordingSegment,
} from './active-night-record';
import { LONGEST_NIGHT_MS } from './night-end';

/** With all that was written before the call. */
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

/** Fails while another night runs, which would be lost. */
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

/** False when that night is over: what comes late for it changes no other. */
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

/** Somebody changed the alarm that is to end this night. */
export function changeNightAlarm(
  store: Store,
  name: NightRef,
  change: Pick<ActiveNight, 'alarm' | 'alarmChosenAt'>,
): Promise<boolean> {
  return changeNight(store, name, (night) => ({ ...night, ...change }));
}

/** Somebody is up. However often they have to say so, the first time counts. */
export function endNight(store: Store, name: NightRef, endedAt: number): Promise<boolean> {
  return changeNight(store, name, (night) => ({ ...night, endedAt: night.endedAt ?? endedAt }));
}

/** They sleep on after all. */
export function continueNight(store: Store, name: NightRef): Promise<boolean> {
  return changeNight(store, name, (night) => ({ ...night, endedAt: null }));
}

/** A minute that comes again replaces the one before. */
export function appendEpochs(
  store: Store,
  name: NightRef,
  epochs: readonly ActivityEpoch[],
): Promise<boolean> {
  return changeNight(store, name, (night) => {
    const minutes = new Map([...night.epochs, ...epochs].map((epoch) => [epoch.t, epoch]));
    return { ...night, epochs: [...minutes.values()].sort((a, b) => a.t - b.t) };
  });
}

/** What was heard in the recording that runs. */
export function appendSoundEvents(
  store: Store,
  name: NightRef,
  events: readonly NightSoundEvent[],
): Promise<boolean> {
  return changeNight(store, name, (night) => ({
    ...night,
    events: [...night.events, ...events],
  }));
}

/**
 * The night after its latest recording. What was heard keeps its time, and the file its name, also
 * when the process died in the midst of it.
 */
export function withRecordingEnded(night: ActiveNight): ActiveNight {
  const { events, recordingUri: uri, recordingSegments } = night;
  const ended = { ...night, listening: false, events: [], recordingUri: null };
  if (events.length === 0 && !uri) return ended;
  const startedAt = night.recordingStartedAt ?? night.startedAt;
  const latest = { uri, startedAt, durationMs: null, events };
  return { ...ended, recordingSegments: inOrder([...recordingSegments, latest]) };
}

/** A recording has begun, which is going to leave this file. */
export function updateNightRecording(
  store: Store,
  name: NightRef,
  { uri, startedAt }: Pick<RecordingSegment, 'uri' | 'startedAt'>,
): Promise<boolean> {
  return changeNight(store, name, (night) => ({
    ...withRecordingEnded(night),
    listening: true,
    recordingStartedAt: startedAt,
    recordingUri: uri,
  }));
}

/** A recording has ended; another one may have begun since. */
export function saveInterruptedNightRecording(
  store: Store,
  name: NightRef,
  segment: RecordingSegment,
): Promise<boolean> {
  return changeNight(store, name, (night) => {
    const isLatest = segment.startedAt === night.recordingStartedAt;
    const known = isLatest ? withRecordingEnded(night) : night;
    return { ...known, recordingSegments: inOrder([...known.recordingSegments, segment]) };
  });
}

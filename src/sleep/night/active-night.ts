import { changeRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { withWorkoutOwnerLock } from '@/store/write-chains';
import type { ActivityEpoch } from '../activity-epochs';
import type { NightSoundEvent } from '../night-audio';
import {
  type ActiveNight,
  activeNightRecord,
  inOrder,
  type RecordingSegment,
} from './active-night-record';

const HOUR_MS = 3_600_000;
/** Nobody sleeps longer: a night that still runs then was forgotten. */
const MAX_NIGHT_HOURS = 16;

/** With all that was written before the call. */
export async function getActiveNight(
  store: Store,
  ownerId: string,
  now = Date.now(),
): Promise<(ActiveNight & { stale: boolean }) | null> {
  const night = await withWorkoutOwnerLock(store, ownerId, (store) =>
    readRecord(store, activeNightRecord(ownerId)),
  );
  return night && { ...night, stale: now - night.startedAt > MAX_NIGHT_HOURS * HOUR_MS };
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
      epochs: [],
      events: [],
      listening: false,
      recordingStartedAt: null,
      recordingSegments: [],
    };
  });
}

/** False when that night is over: what comes late for it changes no other. */
async function changeNight(
  store: Store,
  ownerId: string,
  startedAt: number,
  change: (night: ActiveNight) => ActiveNight,
): Promise<boolean> {
  let isThere = false;
  await changeRecord(store, activeNightRecord(ownerId), (night) => {
    isThere = night?.startedAt === startedAt;
    return night && isThere ? change(night) : night;
  });
  return isThere;
}

/** A minute that comes again replaces the one before. */
export function appendEpochs(
  store: Store,
  ownerId: string,
  epochs: readonly ActivityEpoch[],
  startedAt: number,
): Promise<boolean> {
  return changeNight(store, ownerId, startedAt, (night) => {
    const minutes = new Map([...night.epochs, ...epochs].map((epoch) => [epoch.t, epoch]));
    return { ...night, epochs: [...minutes.values()].sort((a, b) => a.t - b.t) };
  });
}

/** What was heard in the recording that runs. */
export function appendSoundEvents(
  store: Store,
  ownerId: string,
  events: readonly NightSoundEvent[],
  startedAt: number,
): Promise<boolean> {
  return changeNight(store, ownerId, startedAt, (night) => ({
    ...night,
    events: [...night.events, ...events],
  }));
}

type EndOfRecording = Omit<RecordingSegment, 'startedAt'>;

/** As when the phone was restarted: there is no file, but what was heard has its time. */
const CUT_OFF: EndOfRecording = { uri: null, durationMs: null, events: [] };

/** The night without a recording that runs; what was heard in it stays with it. */
export function withRecordingEnded(night: ActiveNight, end = CUT_OFF): ActiveNight {
  const { recordingSegments } = night;
  const ended = { ...night, listening: false, events: [] };
  if (!end.uri && night.events.length + end.events.length === 0) return ended;
  const startedAt = night.recordingStartedAt ?? night.startedAt;
  const known = recordingSegments.find((segment) => segment.startedAt === startedAt);
  const segment = {
    startedAt,
    uri: end.uri ?? known?.uri ?? null,
    durationMs: end.durationMs ?? known?.durationMs ?? null,
    events: [...(known?.events ?? []), ...night.events, ...end.events],
  };
  return { ...ended, recordingSegments: inOrder([...recordingSegments, segment]) };
}

/** A recording begins; one that was cut off before it is ended. */
export function updateNightRecording(
  store: Store,
  ownerId: string,
  recordingStartedAt: number,
  startedAt: number,
): Promise<boolean> {
  return changeNight(store, ownerId, startedAt, (night) => ({
    ...withRecordingEnded(night),
    listening: true,
    recordingStartedAt,
  }));
}

export function saveInterruptedNightRecording(
  store: Store,
  ownerId: string,
  end: EndOfRecording,
  startedAt: number,
): Promise<boolean> {
  return changeNight(store, ownerId, startedAt, (night) => withRecordingEnded(night, end));
}

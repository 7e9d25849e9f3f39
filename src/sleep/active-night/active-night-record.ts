import { z } from 'zod';
import { DEFAULT_SLEEP_ALARM, sleepAlarm } from '@/sleep/alarm/sleep-alarms';
import { hasNumbers, lenientList } from '@/sleep/lenient-list';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';
import type { NightSoundEvent } from '@/sleep/sound/night-audio';
import { activeNightKey } from '@/store/keys';
import { ownerRecord } from '@/store/records';

const isMinute: (value: unknown) => value is ActivityEpoch = hasNumbers('t', 'activity');

const isTimed = hasNumbers('startT', 'endT', 'peakDb', 'confidence');
const isSound = (value: unknown): value is NightSoundEvent => isTimed(value) && 'kind' in value;

const recordingSegment = z.object({
  /** null if an interrupted recording left no file. */
  uri: z.string().nullable(),
  startedAt: z.number(),
  /** null if the recording was interrupted. */
  durationMs: z.number().nullable().catch(null),
  events: lenientList(isSound),
});

/** A recording that has ended, with the sounds that were detected live. */
export type RecordingSegment = z.infer<typeof recordingSegment>;

/** Sorts by start, and merges segments of the same recording. */
export function mergeSegments(segments: readonly RecordingSegment[]): RecordingSegment[] {
  const byStart = new Map<number, RecordingSegment>();
  for (const segment of segments) {
    const { startedAt, uri, durationMs, events } = segment;
    const known = byStart.get(startedAt);
    byStart.set(startedAt, {
      startedAt,
      uri: uri ?? known?.uri ?? null,
      durationMs: durationMs ?? known?.durationMs ?? null,
      events: [...(known?.events ?? []), ...events],
    });
  }
  return [...byStart.values()].sort((a, b) => a.startedAt - b.startedAt);
}

/** Unreadable parts are dropped, so that the rest of the night is not lost. */
export const activeNightSchema = z
  .object({
    ownerId: z.string(),
    /** In ms. Identifies the night, together with the owner. */
    startedAt: z.number(),
    /** A copy of the saved alarm that ends this night. */
    alarm: sleepAlarm.catch(DEFAULT_SLEEP_ALARM),
    /** In ms. The alarm rings at its next wake time after this. */
    alarmChosenAt: z.number().optional().catch(undefined),
    /** When the night was finished, in ms, until it is stored. */
    endedAt: z.number().nullable().catch(null),
    epochs: lenientList(isMinute),
    /** Live sounds of the latest recording, until it becomes a segment. */
    events: lenientList(isSound),
    listening: z.boolean().catch(false),
    /** The start of the latest recording. */
    recordingStartedAt: z.number().nullable().catch(null),
    /** The file of the latest recording, to find it after the process died. */
    recordingUri: z.string().nullable().catch(null),
    recordingSegments: z.array(recordingSegment).catch([]),
    /** Earlier versions kept the last segment here. */
    interruptedRecording: recordingSegment.nullish().catch(null),
  })
  .transform(({ interruptedRecording: apart, ...night }) => {
    const segments = night.recordingSegments;
    const isMissing = apart && segments.every(({ startedAt }) => startedAt !== apart.startedAt);
    const { alarmChosenAt = night.startedAt } = night;
    return {
      ...night,
      alarmChosenAt,
      recordingSegments: isMissing ? mergeSegments([...segments, apart]) : segments,
    };
  });

/** The night in progress. It is stored minute by minute, to survive the end of the process. */
export type ActiveNight = z.infer<typeof activeNightSchema>;

/** Identifies a night. */
export type NightRef = Pick<ActiveNight, 'ownerId' | 'startedAt'>;

export const activeNightRecord = ownerRecord(activeNightKey, activeNightSchema);

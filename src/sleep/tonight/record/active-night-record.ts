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
  /** Null when the recording was cut off, and left no file. */
  uri: z.string().nullable(),
  startedAt: z.number(),
  /** Null when it was cut off. */
  durationMs: z.number().nullable().catch(null),
  events: lenientList(isSound),
});

/** A recording that has ended, with what was heard while it ran. */
export type RecordingSegment = z.infer<typeof recordingSegment>;

/** The earliest first. What two tell of the same recording is put together. */
export function inOrder(segments: readonly RecordingSegment[]): RecordingSegment[] {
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

/** What cannot be read is left out; the rest of the night still counts. */
export const activeNightSchema = z
  .object({
    ownerId: z.string(),
    /** In ms. With the owner it names the night. */
    startedAt: z.number(),
    /** The one that may end this night, as its owner saved it last. */
    alarm: sleepAlarm.catch(DEFAULT_SLEEP_ALARM),
    /** When it was chosen, in ms: it ends the night at its next time after that. */
    alarmChosenAt: z.number().optional().catch(undefined),
    /** When somebody said that they are up, in ms: the night only waits to be stored then. */
    endedAt: z.number().nullable().catch(null),
    epochs: lenientList(isMinute),
    /** What was heard in a recording that has not ended, or was cut off. */
    events: lenientList(isSound),
    listening: z.boolean().catch(false),
    /** When the latest recording began. */
    recordingStartedAt: z.number().nullable().catch(null),
    /** Where its file is, or will be: it is known even when the process dies. */
    recordingUri: z.string().nullable().catch(null),
    recordingSegments: z.array(recordingSegment).catch([]),
    /** Earlier versions kept the last of them apart. */
    interruptedRecording: recordingSegment.nullish().catch(null),
  })
  .transform(({ interruptedRecording: apart, ...night }) => {
    const segments = night.recordingSegments;
    const isMissing = apart && segments.every(({ startedAt }) => startedAt !== apart.startedAt);
    const { alarmChosenAt = night.startedAt } = night;
    return {
      ...night,
      alarmChosenAt,
      recordingSegments: isMissing ? inOrder([...segments, apart]) : segments,
    };
  });

/** The night that somebody sleeps now. It is written down minute by minute, to outlive the process. */
export type ActiveNight = z.infer<typeof activeNightSchema>;

/** What tells one night from another. */
export type NightRef = Pick<ActiveNight, 'ownerId' | 'startedAt'>;

export const activeNightRecord = ownerRecord(activeNightKey, activeNightSchema);

import { z } from 'zod';
import { MINUTE_MS } from '@/platform/time-units';
import { ALARM_ACTION, isWeeklyAlarm } from '../night-module/alarm-ids';
import { has } from './equipment';
import { read } from './notifications/state';
import { persistentState } from './persistent-state';

/** Like the native module, stops ringing after ten minutes. */
const MAX_RING_MS = 10 * MINUTE_MS;
const INITIAL_VOLUME = 0.08;
const FADE_IN_SECONDS = 15;

const alarm = z.object({ ownerId: z.string(), alarmId: z.string() });

const ring = z.object({
  playbackId: z.string(),
  sound: z.string(),
  startedAt: z.number(),
  /** The volume at `since`. It rises to 1 until `fullAt`, or stays if that is null. */
  volume: z.number(),
  since: z.number(),
  fullAt: z.number().nullable(),
  /** Null for a preview of the sound. */
  alarm: alarm.nullable(),
  /** The notification that it rings for. When that is removed, the ringing ends. */
  entryId: z.string().nullable(),
});
type Ring = z.infer<typeof ring>;

const state = z.object({
  ownerId: z.string().nullable(),
  /** The enabled alarms by owner. Without an entry, all alarms of the owner ring. */
  enabled: z.record(z.string(), z.array(z.string())),
  silent: z.array(alarm.extend({ until: z.number() })),
  /** When each alarm was last dismissed. */
  dismissed: z.array(alarm.extend({ at: z.number() })),
  /** When the application itself last rang for an alarm, before the phone did. */
  early: alarm.extend({ at: z.number() }).nullable().catch(null),
  ring: ring.nullable(),
  /** The phone's alarm volume, from 0 to 1. */
  volume: z.number(),
});

const stored = persistentState('wake-alarms', state, {
  ownerId: null,
  enabled: {},
  silent: [],
  dismissed: [],
  early: null,
  ring: null,
  volume: 0.8,
});

export const alarms = stored.get;
export const changeAlarms = (patch: Partial<z.infer<typeof state>>) =>
  stored.set({ ...stored.get(), ...patch });

/** The current ring, or null. */
export function ringing(): Ring | null {
  const { ring } = stored.get();
  if (!ring || Date.now() >= ring.startedAt + MAX_RING_MS) return null;
  const { entryId } = ring;
  return entryId === null || read().presented.some(({ id }) => id === entryId) ? ring : null;
}

/** From 0 to 1, relative to the phone's alarm volume. */
export function volumeOf({ volume, since, fullAt }: Ring): number {
  if (fullAt === null) return volume;
  const risen = fullAt > since ? (Date.now() - since) / (fullAt - since) : 1;
  return volume + (1 - volume) * Math.min(1, risen);
}

type NewRing = Pick<Ring, 'playbackId' | 'sound'> &
  Partial<Pick<Ring, 'alarm' | 'entryId' | 'volume' | 'startedAt'>> & {
    /** Without it, the volume stays until `setAlarmSoundVolumeAsync`. */
    fadeInSeconds?: number;
  };

export function startRing({ fadeInSeconds, ...options }: NewRing) {
  const now = Date.now();
  const fullAt = fadeInSeconds === undefined ? null : now + fadeInSeconds * 1000;
  const defaults = { alarm: null, entryId: null, volume: INITIAL_VOLUME, startedAt: now };
  changeAlarms({ ring: { ...defaults, ...options, since: now, fullAt } });
}

const alarmData = alarm.extend({ ovraAction: z.literal(ALARM_ACTION), alarmSound: z.string() });

/** The alarm of a notification; null for other notifications, and in a build without the module. */
export const alarmOf = (data: unknown) =>
  (has('OvraSleep') && alarmData.safeParse(data).data) || null;

export const isAlarm =
  (ownerId: string, alarmId: string) => (one: z.infer<typeof alarm> | null | undefined) =>
    one?.ownerId === ownerId && one.alarmId === alarmId;

type Entry = { id: string; content: { data?: unknown }; deliveredAt: number };

/** Whether the module suppresses a notification that is due. */
export function isSilenced({ id, content, deliveredAt }: Entry): boolean {
  const due = alarmOf(content.data);
  if (!due) return false;
  const { ownerId, enabled, silent } = stored.get();
  if (due.ownerId !== ownerId) return true;
  const isSame = isAlarm(ownerId, due.alarmId);
  const isOff = enabled[ownerId]?.includes(due.alarmId) === false;
  const isEarly = silent.some((one) => isSame(one) && deliveredAt < one.until);
  return isWeeklyAlarm(id) && (isOff || isEarly);
}

/** The id of the notification with which the application rings early. */
export const earlyEntryOf = (alarmId: string) => `wake-alarm-${alarmId}`;

/** Whether the application is ringing early for this alarm. */
export function ringsEarly(ownerId: string, alarmId: string): boolean {
  const ring = ringing();
  const isPlanned = ring?.entryId && ring.entryId !== earlyEntryOf(alarmId);
  return !isPlanned && isAlarm(ownerId, alarmId)(ring?.alarm);
}

/** If the alarm rings early already when it is due, extends that ring instead of starting another. */
export function extendsEarlyRing({ content }: Entry): boolean {
  const due = alarmOf(content.data);
  const { ring } = stored.get();
  if (!due || !ring || !ringsEarly(due.ownerId, due.alarmId)) return false;
  changeAlarms({ ring: { ...ring, startedAt: Date.now() } });
  return true;
}

/** Ends the suppression of an alarm that is rescheduled after it has rung early. */
export function endSuppression({
  id,
  content,
  dueAt,
}: Omit<Entry, 'deliveredAt'> & { dueAt: number }) {
  const moved = alarmOf(content.data);
  if (!moved || !isSilenced({ id, content, deliveredAt: dueAt })) return;
  const isSame = isAlarm(moved.ownerId, moved.alarmId);
  changeAlarms({ silent: stored.get().silent.filter((one) => !isSame(one)) });
}

/** Starts ringing for an alarm notification that was shown. */
export function ringFor({ id, content, deliveredAt }: Entry) {
  const alarm = alarmOf(content.data);
  if (!alarm || deliveredAt + MAX_RING_MS < Date.now()) return;
  startRing({
    playbackId: id,
    sound: alarm.alarmSound,
    alarm,
    entryId: id,
    startedAt: deliveredAt,
    fadeInSeconds: FADE_IN_SECONDS,
  });
}

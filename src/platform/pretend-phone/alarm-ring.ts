import { z } from 'zod';
import { ALARM_ACTION, isWeeklyAlarm } from '../night-module/alarm-notifications';
import { has } from './equipment';
import { keep } from './keep';
import { read } from './notifications/state';

/** Nobody wakes from it any more. */
const LONGEST_RING_MS = 600_000;
const SOFTEST = 0.08;
const FADE_IN_SECONDS = 15;

const alarm = z.object({ ownerId: z.string(), alarmId: z.string() });

const ring = z.object({
  playbackId: z.string(),
  sound: z.string(),
  startedAt: z.number(),
  /** It has this volume now, and grows until that moment unless there is none. */
  volume: z.number(),
  since: z.number(),
  fullAt: z.number().nullable(),
  /** Null for a sound that is only tried out. */
  alarm: alarm.nullable(),
  /** The entry in the tray that it rings for: without it, it is over. */
  entryId: z.string().nullable(),
});
export type Ring = z.infer<typeof ring>;

const state = z.object({
  ownerId: z.string().nullable(),
  /** Of each owner who ever said so; everybody else's alarms all ring. */
  enabled: z.record(z.string(), z.array(z.string())),
  silent: z.array(alarm.extend({ until: z.number() })),
  /** When each was last turned off. */
  dismissed: z.array(alarm.extend({ at: z.number() })),
  ring: ring.nullable(),
  /** Where the person left the phone's alarm volume. */
  volume: z.number(),
});

const kept = keep('wake-alarms', state, {
  ownerId: null,
  enabled: {},
  silent: [],
  dismissed: [],
  ring: null,
  volume: 0.8,
});

export const alarms = kept.get;
export const changeAlarms = (patch: Partial<z.infer<typeof state>>) =>
  kept.set({ ...kept.get(), ...patch });

/** What rings now, if anything does. */
export function ringing(): Ring | null {
  const { ring } = kept.get();
  if (!ring || Date.now() >= ring.startedAt + LONGEST_RING_MS) return null;
  const { entryId } = ring;
  return entryId === null || read().presented.some(({ id }) => id === entryId) ? ring : null;
}

/** From 0 to 1, before the phone's own alarm volume. */
export function volumeOf({ volume, since, fullAt }: Ring): number {
  if (fullAt === null) return volume;
  const risen = fullAt > since ? (Date.now() - since) / (fullAt - since) : 1;
  return volume + (1 - volume) * Math.min(1, risen);
}

type NewRing = Pick<Ring, 'playbackId' | 'sound'> &
  Partial<Pick<Ring, 'alarm' | 'entryId' | 'volume' | 'startedAt'>> & {
    /** Left out where somebody else makes it louder. */
    fadeInSeconds?: number;
  };

export function startRing({ fadeInSeconds, ...given }: NewRing) {
  const now = Date.now();
  const fullAt = fadeInSeconds === undefined ? null : now + fadeInSeconds * 1000;
  const usual = { alarm: null, entryId: null, volume: SOFTEST, startedAt: now };
  changeAlarms({ ring: { ...usual, ...given, since: now, fullAt } });
}

const alarmData = alarm.extend({ ovraAction: z.literal(ALARM_ACTION), alarmSound: z.string() });

/** The alarm that an entry is about, where the phone has the module that looks after it. */
export const alarmOf = (data: unknown) =>
  (has('OvraSleep') && alarmData.safeParse(data).data) || null;

export const isAlarm =
  (ownerId: string, alarmId: string) => (one: z.infer<typeof alarm> | null | undefined) =>
    one?.ownerId === ownerId && one.alarmId === alarmId;

type Entry = { id: string; content: { data?: unknown }; deliveredAt: number };

/** Whether the module keeps an entry that has come due from being shown. */
export function isSilenced({ id, content, deliveredAt }: Entry): boolean {
  const due = alarmOf(content.data);
  if (!due) return false;
  const { ownerId, enabled, silent } = kept.get();
  if (due.ownerId !== ownerId) return true;
  const isSame = isAlarm(ownerId, due.alarmId);
  const isOff = enabled[ownerId]?.includes(due.alarmId) === false;
  const isEarly = silent.some((one) => isSame(one) && deliveredAt < one.until);
  return isWeeklyAlarm(id) && (isOff || isEarly);
}

/** What the application rings with by itself. */
export const earlyEntryOf = (alarmId: string) => `wake-alarm-${alarmId}`;

/** Whether the application rings for it, and nobody has answered. */
export function ringsEarly(ownerId: string, alarmId: string): boolean {
  const ring = ringing();
  const isPlanned = ring?.entryId && ring.entryId !== earlyEntryOf(alarmId);
  return !isPlanned && isAlarm(ownerId, alarmId)(ring?.alarm);
}

/** The planned alarm comes due: what rings already takes its place, and rings as long as it would. */
export function takesOver({ content }: Entry): boolean {
  const due = alarmOf(content.data);
  const { ring } = kept.get();
  if (!due || !ring || !ringsEarly(due.ownerId, due.alarmId)) return false;
  changeAlarms({ ring: { ...ring, startedAt: Date.now() } });
  return true;
}

/** Whoever moves an alarm after it woke them wants to hear it. */
export function endSilenceOf({
  id,
  content,
  dueAt,
}: Omit<Entry, 'deliveredAt'> & { dueAt: number }) {
  const moved = alarmOf(content.data);
  if (!moved || !isSilenced({ id, content, deliveredAt: dueAt })) return;
  const isSame = isAlarm(moved.ownerId, moved.alarmId);
  changeAlarms({ silent: kept.get().silent.filter((one) => !isSame(one)) });
}

/** An alarm that is shown also rings. */
export function ringFor({ id, content, deliveredAt }: Entry) {
  const alarm = alarmOf(content.data);
  if (!alarm || deliveredAt + LONGEST_RING_MS < Date.now()) return;
  startRing({
    playbackId: id,
    sound: alarm.alarmSound,
    alarm,
    entryId: id,
    startedAt: deliveredAt,
    fadeInSeconds: FADE_IN_SECONDS,
  });
}

/*
 * Keeps the periods in which an owner's steps are recorded, and derives counts by adding up the
 * pretend steps that fall inside them. No step is stored here: counts go through `stepsBetween`,
 * so steps walked while the page was closed count if a period was open. One recording is stored at
 * a time. Starting opens a period, stopping closes it, and a change of time zone splits the open
 * one. Reading days also moves `lastRead`, which decides where the next split falls.
 */
import { z } from 'zod';
import type { OptionalModule } from '../optional-module';
import type { RecordedDay, RecorderStatus, StepRecorder } from '../step-recorder/types';
import { DEFAULT_TIMEZONE } from '../zone-clock';
import { dayAfter, startOfDay } from './calendar';
import { has } from './equipment';
import { readPermission } from './permissions';
import { persistentState } from './persistent-state';
import { stepsBetween } from './steps';

/** An owner's recording, with its periods. The last one may have no end yet. */
const recording = z.object({
  ownerId: z.string(),
  periods: z.array(
    z.object({
      from: z.number(),
      to: z.number().nullable(),
      timeZone: z.string().default(DEFAULT_TIMEZONE),
    }),
  ),
  lastRead: z.number().default(() => Date.now()),
});
type Recording = z.infer<typeof recording>;

const stored = persistentState('step-recorder', recording.nullable(), null);

/**
 * Also false without a recording or without periods, since `undefined` is not `null`.
 */
const isRunning = (recording: Recording | null) => recording?.periods.at(-1)?.to === null;

/** The steps since the last reading belong to the days of the phone's new time zone. */
function followTimeZone(recording: Recording, timeZone: string): Recording {
  const last = recording.periods.at(-1);
  if (last?.to !== null || last.timeZone === timeZone) return recording;
  // Closes the period at the last reading and opens the next one there: with a start at 100 and a
  // reading at 250, the old zone keeps 100 to 250. The later of the two is taken so that a period
  // opened after the last reading does not end before it starts.
  const from = Math.max(last.from, recording.lastRead);
  const periods = [...recording.periods.slice(0, -1), { ...last, to: from }];
  return { ...recording, periods: [...periods, { from, to: null, timeZone }] };
}

function stepsOf({ periods }: Recording, start: number, end: number): number {
  // A period outside the window gets a start at or after its end, which counts 0 steps.
  return periods
    .map(({ from, to }) => stepsBetween(Math.max(start, from), Math.min(end, to ?? end)))
    .reduce((sum, count) => sum + count, 0);
}

function availabilityFor(ownerId: string): RecorderStatus['availability'] {
  const current = stored.get();
  if (!has('play-services')) return 'play-services-unavailable';
  if (readPermission('activity') !== 'granted') return 'permission-required';
  // Checked before the owner, so another owner's stopped recording reads as `disabled`.
  if (!isRunning(current)) return 'disabled';
  return current?.ownerId === ownerId ? 'available' : 'owner-mismatch';
}

function statusFor(ownerId: string): RecorderStatus {
  const availability = availabilityFor(ownerId);
  const current = stored.get();
  return {
    availability,
    enabled: isRunning(current),
    subscriptionActive: availability === 'available',
    ownerMatches: current?.ownerId === ownerId,
    timeZone: current?.periods.at(-1)?.timeZone ?? null,
    lastSyncAt: current ? new Date().toISOString() : null,
  };
}

/** Each period counts by the days of its own time zone. */
function recordedDay({ periods }: Recording, date: string, timeZone: string): RecordedDay[] {
  const now = Date.now();
  const parts = periods.map((period) => ({
    start: Math.max(period.from, startOfDay(date, period.timeZone)),
    end: Math.min(period.to ?? now, startOfDay(dayAfter(date), period.timeZone)),
  }));
  // A day that no period touches is left out, while a recorded day without steps stays, with a
  // count of 0.
  const recorded = parts.filter(({ start, end }) => start < end);
  if (recorded.length === 0) return [];
  return [
    {
      date,
      count: recorded.reduce((sum, { start, end }) => sum + stepsBetween(start, end), 0),
      startAt: new Date(startOfDay(date, timeZone)).toISOString(),
      endAt: new Date(Math.min(startOfDay(dayAfter(date), timeZone), now)).toISOString(),
      observedAt: new Date(now).toISOString(),
    },
  ];
}

const recorder: StepRecorder = {
  getStatusAsync: async (ownerId) => statusFor(ownerId),
  async startAsync(ownerId, timeZone) {
    if (['play-services-unavailable', 'permission-required'].includes(availabilityFor(ownerId))) {
      return statusFor(ownerId);
    }
    const current = stored.get();
    // Another owner's recording is replaced, not merged.
    const known = current?.ownerId === ownerId ? current : { ownerId, periods: [], lastRead: 0 };
    const periods = [...known.periods, { from: Date.now(), to: null, timeZone }];
    // A second start while running adds no period, because overlapping periods would count the
    // same steps twice.
    stored.set(isRunning(known) ? followTimeZone(known, timeZone) : { ...known, periods });
    return statusFor(ownerId);
  },
  async stopAsync(ownerId) {
    const current = stored.get();
    if (!current || (ownerId !== null && ownerId !== current.ownerId)) return;
    const periods = current.periods.map((period) => ({ ...period, to: period.to ?? Date.now() }));
    stored.set({ ...current, periods });
  },
  async forgetOwnerAsync(ownerId) {
    if (stored.get()?.ownerId === ownerId) stored.set(null);
  },
  async readDaysAsync(ownerId, first, last, timeZone) {
    const known = stored.get();
    const days: RecordedDay[] = [];
    if (known?.ownerId !== ownerId) return days;
    // Splits by the old `lastRead`, which moves only after the days are counted.
    const current = followTimeZone(known, timeZone);
    for (let date = first; date <= last; date = dayAfter(date)) {
      days.push(...recordedDay(current, date, timeZone));
    }
    stored.set({ ...current, lastRead: Date.now() });
    return days;
  },
  async readStepsWindowAsync(ownerId, start, end) {
    const current = stored.get();
    // `null` tells a missing or another owner's recording from a window with 0 steps.
    if (current?.ownerId !== ownerId) return null;
    return stepsOf(current, Date.parse(start), Date.parse(end));
  },
};

export const stepRecorderService: OptionalModule<StepRecorder> = {
  load: async () => (has('OvraSteps') ? recorder : null),
};

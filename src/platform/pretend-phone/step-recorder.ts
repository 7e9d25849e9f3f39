import { z } from 'zod';
import type { OptionalModule } from '../optional-module';
import type { RecordedDay, RecorderStatus, StepRecorder } from '../step-recorder/types';
import { dayAfter, startOfDay } from './calendar';
import { has } from './equipment';
import { readPermission } from './permissions';
import { persistentState } from './persistent-state';
import { stepsBetween } from './steps';

/** An owner's recording, with its periods. The last one may have no end yet. */
const recording = z.object({
  ownerId: z.string(),
  timeZone: z.string(),
  periods: z.array(z.object({ from: z.number(), to: z.number().nullable() })),
});
type Recording = z.infer<typeof recording>;

const stored = persistentState('step-recorder', recording.nullable(), null);

const isRunning = (recording: Recording | null) => recording?.periods.at(-1)?.to === null;

function stepsOf({ periods }: Recording, start: number, end: number): number {
  return periods
    .map(({ from, to }) => stepsBetween(Math.max(start, from), Math.min(end, to ?? end)))
    .reduce((sum, count) => sum + count, 0);
}

function availabilityFor(ownerId: string): RecorderStatus['availability'] {
  const current = stored.get();
  if (!has('play-services')) return 'play-services-unavailable';
  if (readPermission('activity') !== 'granted') return 'permission-required';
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
    timeZone: current?.timeZone ?? null,
    lastSyncAt: current ? new Date().toISOString() : null,
  };
}

function recordedDay(recording: Recording, date: string, timeZone: string): RecordedDay[] {
  const now = Date.now();
  const began = recording.periods[0]?.from ?? now;
  const start = Math.max(startOfDay(date, timeZone), began);
  const end = Math.min(startOfDay(dayAfter(date), timeZone), now);
  if (end <= start) return [];
  return [
    {
      date,
      count: stepsOf(recording, start, end),
      startAt: new Date(start).toISOString(),
      endAt: new Date(end).toISOString(),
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
    const earlier = current?.ownerId === ownerId ? current.periods : [];
    const runs = earlier.length > 0 && isRunning(current);
    const periods = runs ? earlier : [...earlier, { from: Date.now(), to: null }];
    stored.set({ ownerId, timeZone, periods });
    return statusFor(ownerId);
  },
  async stopAsync(ownerId) {
    const current = stored.get();
    if (!current || (ownerId !== null && ownerId !== current.ownerId)) return;
    const periods = current.periods.map(({ from, to }) => ({ from, to: to ?? Date.now() }));
    stored.set({ ...current, periods });
  },
  async forgetOwnerAsync(ownerId) {
    if (stored.get()?.ownerId === ownerId) stored.set(null);
  },
  async readDaysAsync(ownerId, first, last, timeZone) {
    const current = stored.get();
    const days: RecordedDay[] = [];
    if (current?.ownerId !== ownerId) return days;
    for (let date = first; date <= last; date = dayAfter(date)) {
      days.push(...recordedDay(current, date, timeZone));
    }
    return days;
  },
  async readStepsWindowAsync(ownerId, start, end) {
    const current = stored.get();
    if (current?.ownerId !== ownerId) return null;
    return stepsOf(current, Date.parse(start), Date.parse(end));
  },
};

export const stepRecorderService: OptionalModule<StepRecorder> = {
  load: async () => (has('OvraSteps') ? recorder : null),
};

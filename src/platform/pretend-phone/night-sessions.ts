import { z } from 'zod';
import { MINUTE_MS } from '@/platform/time-units';
import type { MotionMinute } from '../../../modules/ovra-sleep';
import type { NightModule } from '../night-module/types';
import { has } from './equipment';
import { movementsBetween } from './motion';
import { persistentState } from './persistent-state';

const HALF_MINUTE_MS = 30_000;
const READING_MS = 250;
const MIN_READINGS = 5;

// The same thresholds as in MotionMeter.kt.
const MIN_MOVEMENT_G = 0.012;
const IN_HAND_G = 0.4;
const MIN_MOVED_MINUTES = 3;
const RESTLESS_MS = 10 * MINUTE_MS;
const RESTLESS_ACTIVITY = 4;

const period = z.object({ from: z.number(), to: z.number().nullable() });

/** A measured night, with the periods of measuring. The last one may have no end yet. */
const session = z.object({
  ownerId: z.string(),
  startedAt: z.number(),
  isActive: z.boolean(),
  periods: z.array(period),
});
type Session = z.infer<typeof session>;

const stored = persistentState(
  'night-sessions',
  z.object({ generation: z.number(), all: z.array(session) }),
  {
    generation: 0,
    all: [],
  },
);

const isOf = (ownerId: string, startedAt: number) => (one: Session) =>
  one.ownerId === ownerId && one.startedAt === startedAt;
const find = (ownerId: string, startedAt: number) =>
  stored.get().all.find(isOf(ownerId, startedAt));

const isCollecting = (one: Session | undefined) =>
  has('accelerometer') && one?.periods.at(-1)?.to === null;

const interrupted = (one: Session): Session => ({
  ...one,
  periods: one.periods.map(({ from, to }) => ({ from, to: to ?? Date.now() })),
});

const change = (all: Session[], generation = stored.get().generation) =>
  stored.set({ generation, all });

/** Starts or resumes measuring, and interrupts any other session. */
function collect(ownerId: string, startedAt: number): boolean {
  if (!has('accelerometer')) return false;
  const existing = find(ownerId, startedAt);
  if (existing?.isActive && isCollecting(existing)) return true;
  const others = stored.get().all.filter((one) => one !== existing);
  const periods = [...(existing?.periods ?? []), { from: Date.now(), to: null }];
  change([...others.map(interrupted), { ownerId, startedAt, isActive: true, periods }]);
  return true;
}

/** The measurement of one minute, from the periods that overlap it. */
function measureMinute({ periods }: Session, t: number, end: number): MotionMinute[] {
  const parts = periods
    .map(({ from, to }) => ({ from: Math.max(from, t), to: Math.min(to ?? end, end) }))
    .filter(({ from, to }) => to > from);
  const samples = Math.floor(parts.reduce((sum, { from, to }) => sum + to - from, 0) / READING_MS);
  if (samples < MIN_READINGS) return [];
  const movements = parts
    .flatMap(({ from, to }) => movementsBetween(from, to))
    .filter(({ strength }) => strength > MIN_MOVEMENT_G);
  const movedHalves = [t, t + HALF_MINUTE_MS].filter((half) =>
    movements.some(({ from, to }) => from < half + HALF_MINUTE_MS && to > half),
  );
  const peak = Math.max(0, ...movements.map(({ strength }) => strength));
  const peakActivity = Math.min(100, (peak / IN_HAND_G) * 100);
  return [{ t, activity: 50 * movedHalves.length, samples, peakActivity }];
}

/** Scales the activity by the whole night, as MotionMeter.kt does. */
function normalize(minutes: MotionMinute[]): MotionMinute[] {
  const moved = minutes.filter(({ activity }) => activity > 0);
  // If all movements are as strong as a hand's, the phone was not on the mattress.
  if (moved.filter(({ peakActivity }) => peakActivity < 100).length < MIN_MOVED_MINUTES) {
    return minutes.map((minute) => ({ ...minute, activity: 0, peakActivity: 0 }));
  }
  // A soft mattress transmits only strong movements, so each of them counts more.
  const mean = moved.reduce((sum, { activity }) => sum + activity, 0) / minutes.length;
  const weight = Math.min(1.5, Math.max(0.84, 2.4 / Math.sqrt(mean)));
  let movedAt = 0;
  return minutes.map((minute) => {
    const { t, activity } = minute;
    if (activity > 0) movedAt = t;
    const rest = t - movedAt <= RESTLESS_MS ? RESTLESS_ACTIVITY : 0;
    return { ...minute, activity: activity > 0 ? Math.min(100, weight * activity) : rest };
  });
}

/** Calculated from the stored movements, so that a night goes on while the page is closed. */
function minutesUntil(end: number, one: Session | undefined): MotionMinute[] {
  const minutes: MotionMinute[] = [];
  const start = one?.periods[0]?.from ?? end;
  for (let t = Math.floor(start / MINUTE_MS) * MINUTE_MS; one && t < end; t += MINUTE_MS) {
    minutes.push(...measureMinute(one, t, Math.min(end, t + MINUTE_MS)));
  }
  return normalize(minutes);
}

export const motionSessions = {
  availableAsync: async () => has('accelerometer'),
  samplingGenerationAsync: async () => stored.get().generation,
  startGuardedAsync: async (ownerId, startedAt, generation) =>
    generation === stored.get().generation && collect(ownerId, startedAt),
  startAsync: async (ownerId, startedAt) => collect(ownerId, startedAt),
  resumeAsync: async (ownerId, startedAt) =>
    find(ownerId, startedAt)?.isActive === true && collect(ownerId, startedAt),
  isCollectingAsync: async (ownerId, startedAt) => isCollecting(find(ownerId, startedAt)),
  isSessionActiveAsync: async (ownerId, startedAt) => find(ownerId, startedAt)?.isActive === true,
  async readAsync(ownerId, startedAt) {
    const thisMinute = Math.floor(Date.now() / MINUTE_MS) * MINUTE_MS;
    return minutesUntil(thisMinute, find(ownerId, startedAt));
  },
  async stopAsync(ownerId, startedAt) {
    const isThis = isOf(ownerId, startedAt);
    change(
      stored.get().all.map((one) => (isThis(one) ? { ...interrupted(one), isActive: false } : one)),
    );
    return minutesUntil(Date.now(), find(ownerId, startedAt));
  },
  async clearAsync(ownerId, startedAt) {
    const isThis = isOf(ownerId, startedAt);
    change(stored.get().all.filter((one) => !isThis(one)));
  },
  async pauseAsync() {
    change(stored.get().all.map(interrupted), stored.get().generation + 1);
  },
  async forgetOwnerAsync(ownerId) {
    const others = stored.get().all.filter((one) => one.ownerId !== ownerId);
    change(others, stored.get().generation + 1);
  },
} satisfies Partial<NightModule>;

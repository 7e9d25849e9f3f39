import { z } from 'zod';
import type { MotionMinute } from '../../../modules/night-module';
import type { NightModule } from '../night-module/types';
import { has } from './equipment';
import { keep } from './keep';
import { movementsBetween } from './motion';

const MINUTE_MS = 60_000;
const HALF_MINUTE_MS = 30_000;
const READING_MS = 250;
const FEWEST_READINGS = 5;

// As MotionMeter.kt has them, which feels what is twice the unrest of a body that lies still.
const FELT_G = 0.012;
const IN_HAND_G = 0.4;
const FEWEST_MOVED = 3;
const RESTLESS_MS = 10 * MINUTE_MS;
const RESTLESS_ACTIVITY = 4;

const period = z.object({ from: z.number(), to: z.number().nullable() });

/** A night's measuring, with the times during which it ran; the last one may still run. */
const session = z.object({
  ownerId: z.string(),
  startedAt: z.number(),
  isActive: z.boolean(),
  periods: z.array(period),
});
type Session = z.infer<typeof session>;

const kept = keep('night-sessions', z.object({ generation: z.number(), all: z.array(session) }), {
  generation: 0,
  all: [],
});

const isOf = (ownerId: string, startedAt: number) => (one: Session) =>
  one.ownerId === ownerId && one.startedAt === startedAt;
const find = (ownerId: string, startedAt: number) => kept.get().all.find(isOf(ownerId, startedAt));

const isCollecting = (one: Session | undefined) =>
  has('accelerometer') && one?.periods.at(-1)?.to === null;

const interrupted = (one: Session): Session => ({
  ...one,
  periods: one.periods.map(({ from, to }) => ({ from, to: to ?? Date.now() })),
});

const change = (all: Session[], generation = kept.get().generation) =>
  kept.set({ generation, all });

/** The phone feels one night at a time, so another one is interrupted. */
function collect(ownerId: string, startedAt: number): boolean {
  if (!has('accelerometer')) return false;
  const known = find(ownerId, startedAt);
  if (known?.isActive && isCollecting(known)) return true;
  const others = kept.get().all.filter((one) => one !== known);
  const periods = [...(known?.periods ?? []), { from: Date.now(), to: null }];
  change([...others.map(interrupted), { ownerId, startedAt, isActive: true, periods }]);
  return true;
}

/** What the sensor made of one minute, of which it may have felt only a part. */
function measured({ periods }: Session, t: number, end: number): MotionMinute[] {
  const parts = periods
    .map(({ from, to }) => ({ from: Math.max(from, t), to: Math.min(to ?? end, end) }))
    .filter(({ from, to }) => to > from);
  const samples = Math.floor(parts.reduce((sum, { from, to }) => sum + to - from, 0) / READING_MS);
  if (samples < FEWEST_READINGS) return [];
  const movements = parts
    .flatMap(({ from, to }) => movementsBetween(from, to))
    .filter(({ strength }) => strength > FELT_G);
  const movedHalves = [t, t + HALF_MINUTE_MS].filter((half) =>
    movements.some(({ from, to }) => from < half + HALF_MINUTE_MS && to > half),
  );
  const peak = Math.max(0, ...movements.map(({ strength }) => strength));
  const peakActivity = Math.min(100, (peak / IN_HAND_G) * 100);
  return [{ t, activity: 50 * movedHalves.length, samples, peakActivity }];
}

/** What a night's minutes tell when they are seen together; the earliest comes first. */
function seenTogether(minutes: MotionMinute[]): MotionMinute[] {
  const moved = minutes.filter(({ activity }) => activity > 0);
  // A phone that only hands have moved lay on no mattress, and felt nobody sleep.
  if (moved.filter(({ peakActivity }) => peakActivity < 100).length < FEWEST_MOVED) {
    return minutes.map((minute) => ({ ...minute, activity: 0, peakActivity: 0 }));
  }
  // A soft mattress passes on only great movements, each of which tells more.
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

/** The night follows from what was felt and how long it lasted, also while no page was open. */
function minutesUntil(end: number, one: Session | undefined): MotionMinute[] {
  const minutes: MotionMinute[] = [];
  const start = one?.periods[0]?.from ?? end;
  for (let t = Math.floor(start / MINUTE_MS) * MINUTE_MS; one && t < end; t += MINUTE_MS) {
    minutes.push(...measured(one, t, Math.min(end, t + MINUTE_MS)));
  }
  return seenTogether(minutes);
}

export const motionSessions = {
  availableAsync: async () => has('accelerometer'),
  samplingGenerationAsync: async () => kept.get().generation,
  startGuardedAsync: async (ownerId, startedAt, generation) =>
    generation === kept.get().generation && collect(ownerId, startedAt),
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
      kept.get().all.map((one) => (isThis(one) ? { ...interrupted(one), isActive: false } : one)),
    );
    return minutesUntil(Date.now(), find(ownerId, startedAt));
  },
  async clearAsync(ownerId, startedAt) {
    const isThis = isOf(ownerId, startedAt);
    change(kept.get().all.filter((one) => !isThis(one)));
  },
  async pauseAsync() {
    change(kept.get().all.map(interrupted), kept.get().generation + 1);
  },
  async forgetOwnerAsync(ownerId) {
    const others = kept.get().all.filter((one) => one.ownerId !== ownerId);
    change(others, kept.get().generation + 1);
  },
} satisfies Partial<NightModule>;

import type { Sleeper } from './night-motion';

/** In minutes since bedtime; the end is not included. */
export type Stretch = readonly [from: number, to: number];

export type NightPlan = {
  /** In minutes since the midnight before the morning. */
  bedtime: number;
  minutes: number;
  /** Null when the phone recorded sound alone. */
  sleeper: Sleeper | null;
  unmeasured?: readonly Stretch[];
  /** A snore every `every` minutes. */
  snoring?: readonly { during: Stretch; every: number; seconds: number }[];
  otherSounds?: readonly { kind: 'speech' | 'noise'; at: number; seconds: number }[];
  /** Recordings. One with equal ends has an unknown length. */
  recorded?: readonly Stretch[];
  breathing?: Stretch;
  heard?: 'complete' | 'partial' | 'unavailable';
};

const night = (bedtime: number, minutes: number, sleeper: Sleeper | null): NightPlan => ({
  bedtime,
  minutes,
  sleeper,
});

/** Thirty kinds of nights. */
export const PLANS = {
  full: {
    ...night(-50, 475, { wakesAt: [212] }),
    snoring: [
      { during: [70, 110], every: 3, seconds: 20 },
      { during: [250, 262], every: 4, seconds: 8 },
    ],
    otherSounds: [{ kind: 'speech', at: 216, seconds: 12 }],
    recorded: [[0, 475]],
    breathing: [60, 200],
    heard: 'complete',
  },
  calm: night(-25, 442, { fallsAsleepAfter: 9 }),
  snoring: {
    ...night(-75, 500, { wakesAt: [150, 330] }),
    snoring: [{ during: [25, 480], every: 1, seconds: 35 }],
    recorded: [[0, 500]],
    heard: 'complete',
  },
  restless: night(15, 430, { fallsAsleepAfter: 48, wakesAt: [95, 160, 215, 290, 350, 390] }),
  briefGap: { ...night(-40, 468, { wakesAt: [300] }), unmeasured: [[180, 192]] },
  longGap: { ...night(-40, 455, {}), unmeasured: [[140, 260]] },
  onTheTable: {
    ...night(-30, 450, { moves: 'never' }),
    snoring: [{ during: [60, 300], every: 5, seconds: 15 }],
    recorded: [[0, 450]],
    heard: 'complete',
  },
  hardlyMoving: {
    ...night(-65, 470, { moves: 'briefly' }),
    snoring: [{ during: [40, 210], every: 6, seconds: 10 }],
    recorded: [[0, 470]],
    breathing: [50, 230],
    heard: 'partial',
  },
  nap: night(840, 42, {}),
  onlyRecorded: {
    ...night(-20, 420, null),
    snoring: [{ during: [90, 150], every: 4, seconds: 12 }],
    recorded: [
      [0, 200],
      [215, 420],
    ],
  },
  onlyHeard: {
    ...night(-20, 420, null),
    snoring: [{ during: [90, 300], every: 20, seconds: 6 }],
    otherSounds: [{ kind: 'noise', at: 360, seconds: 4 }],
  },
  nothing: null,
  awake: night(-10, 400, { fallsAsleepAfter: 400 }),
  lengthUnknown: { ...night(-35, 460, { wakesAt: [240] }), recorded: [[0, 0]] },
  inPieces: {
    ...night(-55, 480, {}),
    otherSounds: [
      { kind: 'noise', at: 70, seconds: 30 },
      { kind: 'speech', at: 190, seconds: 240 },
    ],
    recorded: [
      [12, 150],
      [180, 330],
      [420, 420],
    ],
    heard: 'partial',
  },
  long: night(-150, 690, { wakesAt: [330, 540] }),
  dayInBed: { ...night(-600, 1200, { wakesAt: [250, 520, 840, 1010] }), heard: 'unavailable' },
  untilNoon: night(190, 505, { fallsAsleepAfter: 30 }),
  short: night(150, 235, { fallsAsleepAfter: 6 }),
  hour: night(-30, 62, { fallsAsleepAfter: 5 }),
  early: night(-165, 470, { wakesAt: [260] }),
  late: night(70, 380, {}),
  wokeTwice: night(-35, 450, { wakesAt: [180, 310] }),
  even: night(-20, 465, {}),
  lieIn: night(45, 530, { wakesAt: [400] }),
  slowToSleep: night(-60, 425, { fallsAsleepAfter: 35 }),
  ordinary: night(-45, 440, {}),
  wokeOnce: night(-30, 452, { wakesAt: [205] }),
  wokeLate: night(-70, 486, { wakesAt: [90, 365] }),
  monthAgo: night(-15, 433, {}),
} satisfies Record<string, NightPlan | null>;

export type NightKind = keyof typeof PLANS;

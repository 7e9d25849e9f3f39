/*
 * Turns a fixed table of night plans into rows for sleep nights, night sounds and recordings, one
 * plan for each day counted back from the owner's today. A plan gives its offsets in minutes since
 * bedtime; nightOf turns them into instants, simulates the motion, drops the unmeasured stretches
 * and has the rest analysed. Sounds and recordings come from the same plan and bedtime, so they
 * line up with the night. livedNights chooses plan and seed by how long ago a night was, and
 * storeNights writes its result to the three tables.
 */
import { EPOCH_MS } from '@/sleep/activity-epochs';
import { analyzeNight } from '@/sleep/night-analysis';
import { nightRow } from '@/sleep/night-store';
import type { SleepNight } from '@/sleep/stored-night';
import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/rows';
import { type Sleeper, seededRandom, sleepThrough } from './night-motion';
import type { TestStore } from './stores';

/** In minutes since bedtime; the end is not included. */
type Stretch = readonly [from: number, to: number];

/**
 * Bedtime may be negative: -50 is 23:10 on the evening before the morning's date, while the nap's
 * 840 is 14:00 on the date itself.
 */
type NightPlan = {
  /** In minutes since the midnight before the morning. */
  bedtime: number;
  /**
   * Reaches from bedtime to the end of the night and includes lying awake: a sleeper who falls
   * asleep after 400 of 400 minutes does not sleep at all.
   */
  minutes: number;
  /** Null when the phone recorded sound alone. */
  sleeper: Sleeper | null;
  /**
   * Motion in these stretches is dropped before the analysis; sounds and recordings stay.
   */
  unmeasured?: readonly Stretch[];
  /** One every so many minutes. */
  snoring?: readonly { during: Stretch; every: number; seconds: number }[];
  /**
   * The start is in minutes since bedtime, but the length is in seconds.
   */
  otherSounds?: readonly { kind: 'speech' | 'noise'; at: number; seconds: number }[];
  /** One that ends as it starts has a length that nobody knows. */
  recorded?: readonly Stretch[];
  /**
   * Gives one rhythm window for each of these minutes. Without it the night has none.
   */
  breathing?: Stretch;
  /**
   * Without it the night gets no audio analysis, even if something was recorded. It has no effect
   * when there is no sleeper, since there is no night row then.
   */
  heard?: 'complete' | 'partial' | 'unavailable';
};

/**
 * The three fields that every plan needs; plans with more spread the result and add to it.
 */
const night = (bedtime: number, minutes: number, sleeper: Sleeper | null): NightPlan => ({
  bedtime,
  minutes,
  sleeper,
});

/** A month, last night first. */
const PLANS = {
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

/**
 * The plans are checked with satisfies rather than annotated, so this is a union of their names
 * and not just string.
 */
export type NightKind = keyof typeof PLANS;

export type LivedNight = {
  kind: NightKind;
  /** Of the morning. */
  date: DateKey;
  /**
   * Null for the empty plan and for plans without a sleeper, which can still have sounds and
   * recordings.
   */
  night: SleepNight | null;
  sounds: NightSoundRow[];
  recordings: SleepRecordingRow[];
};

type Owner = { ownerId: string; today: DateKey; timeZone: string };

/**
 * Keys come in the order in which they are written, so the place of a plan decides how many days
 * ago it was: full is last night, calm the night before. A plan inserted in between moves all
 * later ones back by a day.
 */
const kinds = Object.keys(PLANS) as NightKind[];
const instantOf = (ms: number) => new Date(ms).toISOString();

function nightOf(kind: NightKind, date: DateKey, owner: Owner, seed: number): LivedNight {
  // The annotation widens the plan to the common type, so that optional fields can be read from
  // any of them.
  const plan: NightPlan | null = PLANS[kind];
  if (!plan) return { kind, date, night: null, sounds: [], recordings: [] };
  const { ownerId, timeZone } = owner;
  const { sleeper, minutes, unmeasured = [], recorded = [], breathing, heard } = plan;
  // Minutes are counted as elapsed time from the start of the morning's date, in the owner's time
  // zone.
  const bedtime = startOfZonedDay(date, timeZone).getTime() + plan.bedtime * EPOCH_MS;
  const at = (minute: number) => bedtime + minute * EPOCH_MS;
  const endAt = at(minutes);
  // Shared by sounds and recordings: both count as created when the night ends, and expire 400
  // days after bedtime.
  const kept = {
    ownerId,
    date,
    createdAt: instantOf(endAt),
    expiresAt: instantOf(at(400 * 1440)),
  };

  // Stays null without a sleeper, and so do the analysis and the night. The end of a stretch is
  // exclusive: for [180, 192] the sample at minute 180 goes and the one at 192 stays.
  const measured =
    sleeper &&
    sleepThrough(sleeper, bedtime, minutes, seededRandom(seed)).filter(
      ({ t }) => !unmeasured.some(([from, to]) => t >= at(from) && t < at(to)),
    );
  const analysis = measured && analyzeNight(measured, { startAt: bedtime, endAt });
  const known = recorded.map(([from, to]) => ({ startT: at(from), endT: at(to) }));
  // Unless everything was heard, only the first recording counts as analysed. For inPieces that is
  // minutes 12 to 150, while the known minutes still add up all three pieces: 138 + 150 + 0 = 288.
  const listened = known.slice(0, heard === 'complete' ? known.length : 1);
  return {
    kind,
    date,
    night:
      analysis &&
      nightRow(
        {
          ownerId,
          date,
          analysis,
          source: 'sensor',
          timezone: timeZone,
          acousticRhythmWindows: breathing && rhythmOf(breathing, at),
          audioAnalysis: heard && {
            status: heard,
            analyzedRanges: heard === 'unavailable' ? [] : listened,
            totalKnownMinutes: recorded.reduce((total, [from, to]) => total + to - from, 0),
          },
        },
        null,
      ),
    sounds: soundsOf(plan).map(({ kind: sound, minute, seconds }, index) => ({
      ...kept,
      id: `sound-${date}-${index}`,
      kind: sound,
      startAt: instantOf(at(minute)),
      endAt: instantOf(at(minute) + seconds * 1000),
      durationSeconds: seconds,
      peakDb: -28,
      confidence: 0.85,
      clipPath: null,
    })),
    recordings: recorded.map(([from, to], index) => ({
      ...kept,
      id: `recording-${date}-${index}`,
      uri: `file:///nights/${date}-${index}.m4a`,
      startedAt: instantOf(at(from)),
      endedAt: instantOf(at(to)),
    })),
  };
}

/**
 * Snores start at the beginning of their stretch and repeat while a whole interval fits: [70, 110]
 * every 3 minutes gives floor(40 / 3) = 13 of them, at 70, 73 and so on up to 106.
 */
function soundsOf({ snoring = [], otherSounds = [] }: NightPlan) {
  const snores = snoring.flatMap(({ during: [from, to], every, seconds }) =>
    Array.from({ length: Math.floor((to - from) / every) }, (_, index) => ({
      kind: 'snore',
      minute: from + index * every,
      seconds,
    })),
  );
  const others = otherSounds.map(({ kind, at, seconds }) => ({ kind, minute: at, seconds }));
  // Sorted by time, because the position becomes part of each sound's id.
  return [...snores, ...others].sort((a, b) => a.minute - b.minute);
}

/**
 * Windows of one minute that join without gaps. The rate runs from 14.0 to 14.4 and starts again
 * every five minutes.
 */
const rhythmOf = ([from, to]: Stretch, at: (minute: number) => number) =>
  Array.from({ length: to - from }, (_, index) => ({
    startT: at(from + index),
    endT: at(from + index + 1),
    cyclesPerMinute: 14 + (index % 5) / 10,
    confidence: 0.9,
  }));

/** Thirty nights of every kind, last night first; more of them begin again with the first. */
export function livedNights(owner: Owner, count = kinds.length): LivedNight[] {
  // The seed grows with the age of the night, so a plan that comes round again moves differently:
  // 30 days ago is full once more, but with seed 31 instead of 1.
  return Array.from({ length: count }, (_, ago) =>
    nightOf(kinds[ago % kinds.length] ?? 'full', addDays(owner.today, -ago), owner, ago + 1),
  );
}

export async function storeNights(store: TestStore, nights: readonly LivedNight[]) {
  // Missing nights are dropped by flatMap, while their sounds and recordings are stored all the
  // same.
  await store.change([
    { into: 'sleep_night', rows: nights.flatMap(({ night }) => night ?? []) },
    { into: 'night_sound', rows: nights.flatMap(({ sounds }) => sounds) },
    { into: 'sleep_recording', rows: nights.flatMap(({ recordings }) => recordings) },
  ]);
}

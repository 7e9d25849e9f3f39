import { MINUTE_MS } from '@/platform/time-units';
import { measuredNight } from '@/sleep/get-nights';
import { analyzeNight } from '@/sleep/measure/night-analysis';
import type { SleepNight } from '@/sleep/to-sleep-night';
import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import { sleepThrough } from './night-motion';
import { type NightKind, type NightPlan, PLANS, type Stretch } from './night-plans';
import { randomFrom } from './random-from';
import type { TestStore } from './stores';

export type SampleNight = {
  kind: NightKind;
  /** The day of the morning. */
  date: DateKey;
  night: SleepNight | null;
  sounds: NightSoundRow[];
  recordings: SleepRecordingRow[];
};

type Owner = { ownerId: string; timeZone: string };

const kinds = Object.keys(PLANS) as NightKind[];
const instantOf = (ms: number) => new Date(ms).toISOString();

/** What the phone keeps of a night that went as planned. */
export function plannedNight(
  plan: NightPlan,
  date: DateKey,
  { ownerId, timeZone }: Owner,
  seed: number,
): Omit<SampleNight, 'kind' | 'date'> {
  const { sleeper, minutes, unmeasured = [], recorded = [], breathing, heard } = plan;
  const bedtime = startOfZonedDay(date, timeZone).getTime() + plan.bedtime * MINUTE_MS;
  const at = (minute: number) => bedtime + minute * MINUTE_MS;
  const endAt = at(minutes);
  const kept = {
    ownerId,
    date,
    createdAt: instantOf(endAt),
    expiresAt: instantOf(at(400 * 1440)),
  };

  const measured =
    sleeper &&
    sleepThrough(sleeper, bedtime, minutes, randomFrom(seed)).filter(
      ({ t }) => !unmeasured.some(([from, to]) => t >= at(from) && t < at(to)),
    );
  const analysis = measured && analyzeNight(measured, { startAt: bedtime, endAt });
  const known = recorded.map(([from, to]) => ({ startT: at(from), endT: at(to) }));
  const listened = known.slice(0, heard === 'complete' ? known.length : 1);
  return {
    night:
      analysis &&
      measuredNight(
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
      id: `sound-${ownerId}-${date}-${index}`,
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
      uri: `file:///documents/ovra-night-recordings/${date}-${index}.m4a`,
      startedAt: instantOf(at(from)),
      endedAt: instantOf(at(to)),
    })),
  };
}

function soundsOf({ snoring = [], otherSounds = [] }: NightPlan) {
  const snores = snoring.flatMap(({ during: [from, to], every, seconds }) =>
    Array.from({ length: Math.floor((to - from) / every) }, (_, index) => ({
      kind: 'snore',
      minute: from + index * every,
      seconds,
    })),
  );
  const others = otherSounds.map(({ kind, at, seconds }) => ({ kind, minute: at, seconds }));
  return [...snores, ...others].sort((a, b) => a.minute - b.minute);
}

const rhythmOf = ([from, to]: Stretch, at: (minute: number) => number) =>
  Array.from({ length: to - from }, (_, index) => ({
    startT: at(from + index),
    endT: at(from + index + 1),
    cyclesPerMinute: 14 + (index % 5) / 10,
    confidence: 0.9,
  }));

const NOTHING = { night: null, sounds: [], recordings: [] };

/** One night of each kind, last night first. */
export function sampleNights(
  owner: Owner & { today: DateKey },
  count = kinds.length,
): SampleNight[] {
  return kinds.slice(0, count).map((kind, ago) => {
    const date = addDays(owner.today, -ago);
    const plan: NightPlan | null = PLANS[kind];
    return { kind, date, ...(plan ? plannedNight(plan, date, owner, ago + 1) : NOTHING) };
  });
}

export async function storeNights(store: TestStore, nights: readonly SampleNight[]) {
  await store.change([
    { into: 'sleep_night', rows: nights.flatMap(({ night }) => night ?? []) },
    { into: 'night_sound', rows: nights.flatMap(({ sounds }) => sounds) },
    { into: 'sleep_recording', rows: nights.flatMap(({ recordings }) => recordings) },
  ]);
}

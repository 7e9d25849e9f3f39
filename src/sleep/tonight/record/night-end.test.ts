import { expect, test } from 'vitest';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';
import { BEDTIME, minute } from '@/testing/nights';
import { nightEnd } from './night-end';

const STILL = { activity: 0, samples: 240, peakActivity: 0 };
const TURN = { activity: 75, samples: 240, peakActivity: 30 };
const CARRIED = { activity: 75, samples: 240, peakActivity: 100 };

type Stretch = readonly [minutes: number, what: 'asleep' | 'walks' | 'takes it' | 'on the table'];

/** Whoever sleeps turns over every twenty minutes. */
function live(...stretches: readonly Stretch[]): ActivityEpoch[] {
  const minutes = stretches.flatMap(([length, what]) =>
    Array.from({ length }, (_, index) => {
      if (what === 'walks' || what === 'takes it') return CARRIED;
      return what === 'asleep' && index % 20 === 0 ? TURN : STILL;
    }),
  );
  return minutes.map((felt, index) => ({ t: minute(index), ...felt }));
}

const NIGHT: Stretch = [480, 'asleep'];
const UP_AND_AWAY: Stretch[] = [
  [25, 'walks'],
  [200, 'on the table'],
];

test.each<{ when: string; lived: Stretch[]; said?: number; alarm?: number; ends: number }>([
  { when: 'somebody says so', lived: [NIGHT], ends: 480 },
  { when: 'they have breakfast first', lived: [NIGHT, [40, 'walks']], ends: 520 },
  { when: 'they forget it until noon', lived: [NIGHT, ...UP_AND_AWAY], ends: 480 },
  {
    when: 'they look at the time, and forget the phone on the table',
    lived: [NIGHT, [2, 'takes it'], [360, 'on the table'], [1, 'takes it']],
    ends: 481,
  },
  { when: 'the phone stays in bed', lived: [NIGHT, [300, 'on the table']], ends: 460 },
  {
    when: 'the bed is so soft that the phone feels no more of the second half',
    lived: [
      [280, 'asleep'],
      [200, 'on the table'],
    ],
    ends: 480,
  },
  {
    when: 'they read in bed, and sleep without the phone',
    lived: [
      [100, 'asleep'],
      [400, 'on the table'],
    ],
    ends: 500,
  },
  {
    when: 'the phone lies beside the bed, and they look at the time',
    lived: [
      [270, 'on the table'],
      [1, 'takes it'],
      [240, 'on the table'],
    ],
    ends: 511,
  },
  {
    when: 'a child wakes them at three',
    lived: [[240, 'asleep'], [20, 'walks'], NIGHT],
    ends: 740,
  },
  {
    when: 'that child, and then they forget it',
    lived: [[200, 'asleep'], [20, 'walks'], [260, 'asleep'], ...UP_AND_AWAY],
    ends: 480,
  },
  {
    when: 'the phone lies in their bed after the alarm',
    lived: [NIGHT, [25, 'walks'], [200, 'asleep']],
    alarm: 475,
    ends: 480,
  },
  {
    when: 'they walk about before they put it on the table',
    lived: [
      [20, 'walks'],
      [480, 'on the table'],
    ],
    ends: 500,
  },
  { when: 'nobody says so for a day', lived: [NIGHT], said: 1471, ends: 960 },
])('a night ends after $ends minutes when $when', ({ lived, said, alarm, ends }) => {
  const epochs = live(...lived);
  const end = nightEnd(epochs, {
    startedAt: BEDTIME,
    finishedAt: minute(said ?? epochs.length),
    alarmT: alarm === undefined ? undefined : minute(alarm),
  });
  expect((end - BEDTIME) / 60_000).toBe(ends);
});

/*
 * Builds nights minute by minute from stretches of phone use and checks where `nightEnd` puts
 * their end. Each table row becomes one unbroken run of epochs from `BEDTIME` on, with a finish
 * and sometimes an alarm. The returned instant is turned back into minutes after `BEDTIME`, the
 * scale on which finish, alarm and expected end are given.
 */
import { expect, test } from 'vitest';
import type { ActivityEpoch } from '@/sleep/measure/activity-epochs';
import { BEDTIME, minute } from '@/testing/nights';
import { nightEnd } from './night-end';

const STILL = { activity: 0, samples: 240, peakActivity: 0 };
/**
 * The peak stays below 100, from which `nightEnd` takes a minute as carried, so a turn does not
 * interrupt the rest.
 */
const TURNING = { activity: 75, samples: 240, peakActivity: 30 };
/**
 * Exactly at the limit, which is inclusive. Only the peak tells it from `TURNING`: the activity is
 * the same.
 */
const CARRIED = { activity: 75, samples: 240, peakActivity: 100 };

type Stretch = readonly [minutes: number, phone: 'in bed' | 'carried' | 'on the table'];

/** In bed, the phone feels a movement every twenty minutes. */
function epochsOf(...stretches: readonly Stretch[]): ActivityEpoch[] {
  const minutes = stretches.flatMap(([length, phone]) =>
    Array.from({ length }, (_, index) => {
      if (phone === 'carried') return CARRIED;
      // `index` restarts with each stretch, so time in bed begins with a movement. In 480 minutes
      // the last one is at 460, where the night ends if the phone then lies still for hours.
      return phone === 'in bed' && index % 20 === 0 ? TURNING : STILL;
    }),
  );
  // Here the index runs on through all stretches. A gap would matter: a phone counts as left
  // behind only if there is an epoch exactly 180 minutes after its last movement.
  return minutes.map((motion, index) => ({ t: minute(index), ...motion }));
}

const NIGHT: Stretch = [480, 'in bed'];
/**
 * Enough carried minutes to count as walking, then more than 180 still ones. After `NIGHT` this
 * makes 705 minutes, past the 660 up to which a finish without an alarm is kept as it is.
 */
const UP_AND_LEFT: Stretch[] = [
  [25, 'carried'],
  [200, 'on the table'],
];

test.each<{
  when: string;
  stretches: Stretch[];
  /**
   * Without it, the night is finished right after its last epoch. A later finish leaves minutes
   * unmeasured: with `NIGHT` alone and 1471, the stillness after minute 460 is not proven, and the
   * end falls back to 600.
   */
  finishedAfter?: number;
  /**
   * Replaces the ten hours as the expected end, unless it lies beyond the longest night, as 1930
   * does.
   */
  alarm?: number;
  ends: number;
}>([
  { when: 'it is finished in time', stretches: [NIGHT], ends: 480 },
  { when: 'it is finished after breakfast', stretches: [NIGHT, [40, 'carried']], ends: 520 },
  { when: 'it is finished at noon', stretches: [NIGHT, ...UP_AND_LEFT], ends: 480 },
  {
    when: 'the phone is picked up, and then lies on a table for hours',
    stretches: [NIGHT, [2, 'carried'], [360, 'on the table'], [1, 'carried']],
    ends: 481,
  },
  { when: 'the phone stays in bed', stretches: [NIGHT, [300, 'on the table']], ends: 460 },
  {
    when: 'the phone feels no movement in the second half',
    stretches: [
      [280, 'in bed'],
      [200, 'on the table'],
    ],
    ends: 480,
  },
  {
    when: 'the phone lies beside the bed after the first hours',
    stretches: [
      [100, 'in bed'],
      [400, 'on the table'],
    ],
    ends: 500,
  },
  {
    when: 'the phone lies beside the bed, and is picked up once',
    stretches: [
      [270, 'on the table'],
      [1, 'carried'],
      [240, 'on the table'],
    ],
    ends: 511,
  },
  {
    when: 'it is interrupted by walking about',
    stretches: [[240, 'in bed'], [20, 'carried'], NIGHT],
    ends: 740,
  },
  {
    when: 'it is interrupted by walking about an hour before the alarm',
    stretches: [
      [360, 'in bed'],
      [12, 'carried'],
      [85, 'in bed'],
    ],
    alarm: 457,
    ends: 457,
  },
  {
    when: 'the phone lies beside the bed after an interruption',
    stretches: [
      [100, 'in bed'],
      [12, 'carried'],
      [368, 'on the table'],
    ],
    ends: 480,
  },
  {
    when: 'it is long, and interrupted by walking about towards morning',
    stretches: [
      [400, 'in bed'],
      [15, 'carried'],
      [260, 'in bed'],
    ],
    ends: 675,
  },
  {
    when: 'the phone is left behind before the alarm, which nobody answers',
    stretches: [NIGHT, [2, 'carried'], [500, 'on the table']],
    alarm: 510,
    ends: 481,
  },
  {
    when: 'it is interrupted by walking about, and finished late',
    stretches: [[200, 'in bed'], [20, 'carried'], [260, 'in bed'], ...UP_AND_LEFT],
    ends: 480,
  },
  {
    when: 'the phone stays in bed after the alarm',
    stretches: [NIGHT, [25, 'carried'], [200, 'in bed']],
    alarm: 475,
    ends: 480,
  },
  {
    when: 'the phone is carried before it lies on a table',
    stretches: [
      [20, 'carried'],
      [480, 'on the table'],
    ],
    ends: 500,
  },
  { when: 'it is finished after a day', stretches: [NIGHT], finishedAfter: 1471, ends: 600 },
  {
    when: 'the phone feels nothing, and it is finished after a day',
    stretches: [[960, 'on the table']],
    finishedAfter: 1471,
    alarm: 490,
    ends: 490,
  },
  {
    when: 'it is finished after a day, on which the alarm was set for the next one',
    stretches: [NIGHT, ...UP_AND_LEFT],
    finishedAfter: 1471,
    alarm: 1930,
    ends: 480,
  },
  {
    when: 'the phone is carried and lies in bed again on the next day',
    stretches: [NIGHT, [25, 'carried'], [600, 'on the table'], [25, 'carried'], NIGHT],
    ends: 480,
  },
])('a night ends after $ends minutes when $when', ({ stretches, finishedAfter, alarm, ends }) => {
  const epochs = epochsOf(...stretches);
  const end = nightEnd(epochs, {
    startedAt: BEDTIME,
    finishedAt: minute(finishedAfter ?? epochs.length),
    alarmT: alarm === undefined ? undefined : minute(alarm),
  });
  expect((end - BEDTIME) / 60_000).toBe(ends);
});

/*
 * Pins down how minutes of activity become sleep and waking, stages, cycles and the figures of a
 * night, and when a measurement is too poor to use. The upper tests call the scoring and the
 * quality gate directly, while those of a night and its cycles go through the whole analysis.
 * Minutes are numbered from bedtime, and BELIEVABLE lends otherwise quiet nights the movement they
 * need to pass the gate.
 */
import { describe, expect, test } from 'vitest';
import { BEDTIME, BELIEVABLE, minute, night, without } from '@/testing/nights';
import type { ActivityEpoch } from './activity-epochs';
import { analyzeNight } from './night-analysis';
import { assessSleepMeasurement } from './sleep-measurement';
import { classifyEpoch, estimateStages } from './sleep-stages';

const spanOf = (minutes: number) => ({ startAt: BEDTIME, endAt: minute(minutes) });

const awakeFrom = (from: number, count: number) =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => [from + index, 100]));

// A minute is judged with its neighbours. Between still ones, 71 is sleep and 72 awake. An
// activity of 500 in the minute before wakes a still minute, while 190 in the minute after does
// not.
test.each([
  { activities: [0, 71, 0], state: 'sleep' },
  { activities: [0, 72, 0], state: 'awake' },
  { activities: [0, Number.NaN, 0], state: 'sleep' },
  { activities: [500, 0, 0], state: 'awake' },
  { activities: [0, 0, 190], state: 'sleep' },
])('the middle of $activities is $state', ({ activities, state }) => {
  const epochs = activities.map((activity, index) => ({ t: minute(index), activity }));
  expect(classifyEpoch(epochs, 1)).toBe(state);
});

describe('stages', () => {
  const stagesOf = (epochs: ActivityEpoch[]) =>
    estimateStages(
      epochs,
      epochs.map(() => 'sleep'),
    );

  test('turn deep at the twelfth quiet minute, and only early in the night', () => {
    const restless = Object.fromEntries(Array.from({ length: 300 }, (_, index) => [index, 5]));
    const quiet = Object.fromEntries(
      [20, 250].flatMap((from) => Array.from({ length: 15 }, (_, index) => [from + index, 0])),
    );
    const stages = stagesOf(night(300, { ...restless, ...quiet }));

    // The quiet starts at minute 20, so eleven minutes stay light and the twelfth, minute 31,
    // turns deep.
    expect(stages.slice(20, 35)).toEqual([...Array(11).fill('light'), ...Array(4).fill('deep')]);
    expect(stages.slice(250, 265)).not.toContain('deep');
  });

  test('are REM at the restless end of late cycles', () => {
    // Minutes 424 and 430 have the same activity, so only their place in the night differs; 431
    // comes later still but moves less.
    const stages = stagesOf(night(481, { 424: 5, 430: 5, 431: 3 }));

    expect([stages[424], stages[430], stages[431]]).toEqual(['light', 'rem', 'light']);
  });
});

describe('the quality gate', () => {
  // The least that hasObservedMovement accepts as a peak.
  const peaks = { samples: 5, peakActivity: 20 };
  const believable = night(480, BELIEVABLE);
  // A gap of 14 minutes inside the night passes, one of 15 at either edge does not. Dropping every
  // fourth minute leaves no gap longer than a minute, but 120 of 480 are gone.
  test.each([
    { when: 'there is enough motion', epochs: believable, reason: null },
    { when: 'the night is short', epochs: night(59, BELIEVABLE), reason: 'too-short' },
    { when: '20 minutes are missing', epochs: without(believable, 200, 20), reason: 'gaps' },
    { when: '14 minutes are missing', epochs: without(believable, 200, 14), reason: null },
    {
      when: 'the first 15 minutes are missing',
      epochs: without(believable, 0, 15),
      reason: 'gaps',
    },
    {
      when: 'the last 15 minutes are missing',
      epochs: without(believable, 465, 15),
      reason: 'gaps',
    },
    {
      when: 'every fourth minute is missing',
      epochs: believable.filter((_, i) => i % 4),
      reason: 'gaps',
    },
    { when: 'nothing moves', epochs: night(480), reason: 'no-motion' },
    { when: 'two minutes move', epochs: night(480, { 5: 8, 6: 8 }), reason: 'no-motion' },
    {
      when: 'there are only short peaks',
      epochs: night(480).map((epoch, index) => (index < 3 ? { ...epoch, ...peaks } : epoch)),
      reason: 'insufficient-motion',
    },
  ])('gives the reason $reason when $when', ({ epochs, reason }) => {
    // The short night gets a window of its own length, so that it is judged as short and not as
    // incomplete. The others keep 480 minutes, against which removed ones are noticed.
    const window = spanOf(epochs.length < 60 ? epochs.length : 480);
    expect(assessSleepMeasurement(epochs, window)).toMatchObject({
      reason,
      usable: reason === null,
    });
  });

  test('counts a minute measured twice once, and ignores those outside the night', () => {
    // The extra epoch lies 20 seconds into minute 3, which is measured already, and the window
    // cuts off minutes 80 to 99.
    const epochs = [...night(100, BELIEVABLE), { t: minute(3) + 20_000, activity: 9 }];

    expect(assessSleepMeasurement(epochs, spanOf(80))).toMatchObject({
      measuredMinutes: 80,
      spanMinutes: 80,
      motionMinutes: 4,
    });
  });
});

describe('a night', () => {
  test('lasts from sleep onset to the last minute asleep', () => {
    // Strong movement also keeps the next three minutes awake.
    const activities = { ...awakeFrom(0, 20), ...awakeFrom(200, 5), ...awakeFrom(470, 10) };

    // The sleep runs from minute 23 to 469, which is 447 minutes. Minutes 200 to 207 are awake,
    // leaving 439, and 439 of 480 is 91 percent.
    expect(analyzeNight(night(480, activities), spanOf(480))).toMatchObject({
      inBedAt: BEDTIME,
      asleepAt: minute(23),
      wokeAt: minute(470),
      timeInBedMinutes: 480,
      sleepLatencyMinutes: 23,
      asleepMinutes: 439,
      awakenings: 1,
      awakeAfterSleepOnsetMinutes: 8,
      efficiencyPercent: 91,
    });
  });

  test('ends no later than the alarm that was turned off within its last minute', () => {
    const endAt = minute(479) + 20_000;
    expect(analyzeNight(night(480, BELIEVABLE), { startAt: BEDTIME, endAt })?.wokeAt).toBe(endAt);
  });

  // Three and four minutes of movement each keep one more minute awake, and only five awake in a
  // row make an awakening.
  test.each([
    { burst: [72], awake: 1, awakenings: 0 },
    { burst: [72, 72, 80], awake: 4, awakenings: 0 },
    { burst: [72, 72, 72, 72], awake: 5, awakenings: 1 },
  ])('counts $awakenings awakenings for $awake minutes awake', ({ burst, awake, awakenings }) => {
    const activities = Object.fromEntries(burst.map((activity, index) => [100 + index, activity]));

    expect(analyzeNight(night(200, { ...BELIEVABLE, ...activities }))).toMatchObject({
      awakeAfterSleepOnsetMinutes: awake,
      awakenings,
    });
  });

  test('does not score across a missing minute, nor count it as sleep', () => {
    const epochs = without(night(200, { ...BELIEVABLE, 100: 300 }), 101, 1);

    // Awake are the minute of movement and the two before it.
    expect(analyzeNight(epochs)).toMatchObject({
      asleepMinutes: 196,
      awakeAfterSleepOnsetMinutes: 3,
    });
  });

  test('has no onset in ten minutes of sleep with a gap between them', () => {
    // Minutes 0 to 4 and 6 to 10 are ten in sum but not in a row. The movement up to 29 keeps 30
    // to 32 awake, so the onset is at 33.
    const epochs = without(night(200, awakeFrom(11, 19)), 5, 1);

    expect(analyzeNight(epochs)?.asleepAt).toBe(minute(33));
  });

  test('counts minutes after its end for stages and efficiency, not for the time in bed', () => {
    const epochs = night(200, { ...BELIEVABLE, ...awakeFrom(190, 10) });

    // Sleep fills 190 of all 200 epochs, hence 95 percent, although the window spans only 100
    // minutes.
    expect(analyzeNight(epochs, spanOf(100))).toMatchObject({
      timeInBedMinutes: 100,
      stageMinutes: { awake: 10, rem: 0 },
      efficiencyPercent: 95,
    });
  });

  test('keeps its epochs and has no sleep when it was badly measured', () => {
    const epochs = night(480);

    // Without movement each minute scores as sleep, yet the gate refuses the night, so these
    // states remain on the epochs alone.
    expect(analyzeNight(epochs, spanOf(480))).toMatchObject({
      asleepAt: null,
      wokeAt: minute(480),
      asleepMinutes: 0,
      efficiencyPercent: null,
      stageMinutes: { awake: 0, light: 0, deep: 0, rem: 0 },
      cycles: [],
      epochs: epochs.map((epoch) => ({ ...epoch, state: 'sleep' })),
    });
  });

  test('needs ten minutes of epochs, or a night window', () => {
    expect(analyzeNight(night(9))).toBeNull();
    expect(analyzeNight([], spanOf(480))).toMatchObject({
      inBedAt: BEDTIME,
      wokeAt: minute(480),
      timeInBedMinutes: 480,
      efficiencyPercent: null,
    });
  });
});

describe('cycles', () => {
  const cyclesOf = (epochs: ActivityEpoch[]) =>
    analyzeNight(epochs)?.cycles.map(({ startT, endT, minutes }) => [
      (startT - BEDTIME) / 60_000,
      (endT - BEDTIME) / 60_000,
      minutes,
    ]);
  const quiet = night(300, BELIEVABLE);

  // A waking can end a cycle from 49.5 minutes on, and steady sleep from 126, so the waking at 49
  // ends nothing and the one at 99 does. In the two hours awake, 100 to 150 and 150 to 200 are
  // dropped for lack of sleep, while the cycle from 200 reaches far enough into the sleep after
  // them.
  test.each([
    {
      when: 'nothing interrupts the sleep',
      epochs: quiet,
      cycles: [
        [0, 126, 126],
        [126, 252, 126],
        [252, 299, 47],
      ],
    },
    {
      when: 'wakings come after 49 minutes and 50 more',
      epochs: night(180, { ...BELIEVABLE, 49: 72, 99: 72 }),
      cycles: [
        [0, 99, 99],
        [99, 179, 80],
      ],
    },
    {
      when: 'a gap comes after 20 minutes',
      epochs: without(quiet, 20, 1).slice(0, 100),
      cycles: [
        [0, 20, 20],
        [21, 100, 79],
      ],
    },
    {
      when: 'a gap comes after 19 minutes',
      epochs: without(quiet, 19, 1).slice(0, 100),
      cycles: [[20, 100, 80]],
    },
    {
      when: 'two hours are spent awake',
      epochs: night(420, { ...BELIEVABLE, ...awakeFrom(100, 120) }),
      cycles: [
        [0, 100, 100],
        [200, 326, 126],
        [326, 419, 93],
      ],
    },
  ])('are found when $when', ({ epochs, cycles }) => {
    expect(cyclesOf(epochs)).toEqual(cycles);
  });
});

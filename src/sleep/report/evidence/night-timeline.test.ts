/*
 * Checks which span a night's timeline covers, when its sleep and wake marks are kept, and how
 * cycles are cut to that sleep. All cases vary one stored night: 90 minutes in bed, 60 measured,
 * asleep from minute 10 to 50.
 */
import { expect, test } from 'vitest';
import { BEDTIME, minute, night } from '@/testing/nights';
import { describeNightCycles } from './night-cycles';
import { buildNightTimeline } from './night-timeline';

const at = (minutes: number) => new Date(minute(minutes)).toISOString();
const epochs = night(60).map((epoch, index) => ({
  ...epoch,
  state: 'sleep' as const,
  stage: index < 30 ? ('light' as const) : ('deep' as const),
}));
const stored = {
  inBedAt: at(0),
  asleepAt: at(10),
  wokeAt: at(50),
  timeInBedMinutes: 90,
  epochs,
};

// An unusable night with a wake time ignores the 90 planned minutes and ends at the later of wake
// (50) and last measurement (60). A wake at 5 precedes falling asleep at 10, so it is dropped. An
// empty night still lasts one minute.
test.each([
  { when: 'usable', usable: true, changes: {}, span: [0, 90], marks: [10, 50] },
  { when: 'not usable', usable: false, changes: {}, span: [0, 60], marks: [null, null] },
  {
    when: 'not usable and has no wake time',
    usable: false,
    changes: { wokeAt: null },
    span: [0, 90],
    marks: [null, null],
  },
  {
    when: 'without a plausible wake',
    usable: true,
    changes: { wokeAt: at(5) },
    span: [0, 90],
    marks: [10, null],
  },
  {
    when: 'empty',
    usable: true,
    changes: { timeInBedMinutes: 0, epochs: [], asleepAt: null, wokeAt: null },
    span: [0, 1],
    marks: [null, null],
  },
])('a night that is $when is drawn over the minutes $span', ({ usable, changes, span, marks }) => {
  const timeline = buildNightTimeline({ ...stored, ...changes }, usable);

  expect(timeline && [timeline.startedAt, timeline.endedAt]).toEqual(span.map(minute));
  expect(timeline && [timeline.asleepAt, timeline.wokeAt]).toEqual(
    marks.map((mark) => mark && minute(mark)),
  );
});

test('a night without a readable bedtime has no timeline', () => {
  expect(buildNightTimeline({ ...stored, inBedAt: 'soon' }, true)).toBeNull();
});

test('cycles are cut to the time asleep, with their measured and missing minutes', () => {
  const cycles = [
    { startT: minute(60), endT: minute(80), minutes: 20 },
    { startT: BEDTIME, endT: minute(40), minutes: 40 },
  ];
  // Removes minutes 20 to 24, all light sleep.
  const measured = epochs.filter(({ t }) => t < minute(20) || t >= minute(25));

  // The first cycle begins after the wake at 50 and disappears. The second is cut to 10 to 40: 20
  // light minutes less 5 missing, plus 10 deep, make 25 measured.
  expect(describeNightCycles(cycles, measured, buildNightTimeline(stored, true))).toEqual([
    {
      index: 1,
      startT: minute(10),
      endT: minute(40),
      minutes: 30,
      measuredMinutes: 25,
      missingMinutes: 5,
      stages: { awake: 0, light: 15, deep: 10, rem: 0 },
    },
  ]);
  expect(describeNightCycles(cycles, epochs, buildNightTimeline(stored, false))).toEqual([]);
});

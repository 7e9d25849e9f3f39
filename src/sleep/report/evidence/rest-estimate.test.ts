/*
 * Checks when motion and sound together yield a rest estimate and which minutes it covers. The
 * first table varies stillness, gaps and sounds and compares only the start and end; the second
 * checks a whole estimate, including its ranges and source.
 */
import { expect, test } from 'vitest';
import { BEDTIME, minute, night, without } from '@/testing/nights';
import { estimateCombinedRest, type RestSound } from './rest-estimate';

/**
 * Each sound lasts five seconds from the start of its minute, so repeating an index adds a sound
 * but no new minute.
 */
const heardAt = (minutes: number[], kind: RestSound['kind'] = 'snore') =>
  minutes.map((index) => ({ startT: minute(index), endT: minute(index) + 5000, kind }));

const movingAt = (...minutes: number[]) => Object.fromEntries(minutes.map((index) => [index, 9]));

/** Movement in the first ten minutes, for three after 70 minutes, and for three after two hours. */
const upAndDown = movingAt(...Array(10).keys(), 70, 71, 72, 120, 121, 122);

// Rest begins at most 20 minutes before the first sound: one at minute 50 gives 30, one at minute
// 10 gives the start of the night. A missing minute also bounds it, hence 41 rather than 30. Of
// two equally long parts, the earlier is expected. In the case of 19 minutes, minute 79 remains
// too, but apart from the others.
test.each([
  {
    when: 'the whole night is still',
    epochs: night(120),
    audio: heardAt([10, 11, 12]),
    rest: [0, 120],
  },
  {
    when: 'the first sound comes late',
    epochs: night(120),
    audio: heardAt([50, 51, 52]),
    rest: [30, 120],
  },
  {
    when: 'only two minutes are heard',
    epochs: night(120),
    audio: heardAt([10, 11, 11]),
    rest: null,
  },
  {
    when: 'a sound comes with a movement',
    epochs: night(120, movingAt(11)),
    audio: heardAt([10, 11, 12]),
    rest: null,
  },
  { when: 'the night is short', epochs: night(59), audio: heardAt([10, 11, 12]), rest: null },
  {
    when: 'only 19 minutes were measured in a row',
    epochs: without(night(80), 19, 60),
    audio: heardAt([1, 2, 3]),
    rest: null,
  },
  {
    when: 'every fourth minute moves',
    epochs: night(120, movingAt(...[...Array(30).keys()].map((index) => index * 4))),
    audio: heardAt([10, 11, 13]),
    rest: null,
  },
  {
    when: 'a minute lacks',
    epochs: without(night(120), 40, 1),
    audio: heardAt([10, 11, 12, 50, 51, 52]),
    rest: [41, 120],
  },
  {
    when: 'two parts are as long',
    epochs: without(night(121), 60, 1),
    audio: heardAt([10, 11, 12, 70, 71, 72]),
    rest: [0, 60],
  },
  {
    when: 'long movements part the night',
    epochs: night(150, upAndDown),
    audio: heardAt([20, 21, 22, 80, 81, 82]),
    rest: [10, 70],
  },
])('estimates rest in the minutes $rest when $when', ({ epochs, audio, rest }) => {
  // The night ends one minute after the start of its last epoch.
  const estimate = estimateCombinedRest({
    startedAt: BEDTIME,
    endedAt: (epochs.at(-1)?.t ?? 0) + 60_000,
    epochs,
    audio,
  });

  expect(estimate && [estimate.startedAt, estimate.endedAt]).toEqual(rest?.map(minute) ?? null);
});

// The movement ends at minute 123. A night that goes on for 27 more minutes keeps the range of
// that movement; with 28 it is null.
test.each([
  { endsAt: 150, endRange: { fromT: minute(120), toT: minute(123) } },
  { endsAt: 151, endRange: null },
])(
  'the movement that ended the rest is known if the night ends soon after, at $endsAt',
  ({ endsAt, endRange }) => {
    const epochs = night(endsAt, movingAt(120, 121, 122));
    // Two minutes of snoring and one of rhythm reach the needed three only together, hence the
    // source `movement-and-both`.
    const audio = [...heardAt([30, 31]), ...heardAt([40], 'rhythm')];

    expect(
      estimateCombinedRest({ startedAt: BEDTIME, endedAt: minute(endsAt), epochs, audio }),
    ).toEqual({
      startedAt: minute(10),
      endedAt: minute(120),
      minutes: 110,
      startRange: { fromT: minute(10), toT: minute(30) },
      endRange,
      source: 'movement-and-both',
    });
  },
);

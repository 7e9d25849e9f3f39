/*
 * Checks which sounds are picked as highlights and where snores are marked on a timeline, using an
 * eight-hour night and sounds placed by their minute in it.
 */
import { expect, test } from 'vitest';
import { selectNightHighlights, snoreTimelineMarks } from './highlights';

const NIGHT = { from: '2026-02-02T00:00:00.000Z', to: '2026-02-02T08:00:00.000Z' };

/** A sound that starts `minute` minutes into the night. */
const heard = (minute: number, kind = 'snore', confidence = 0.7, durationSeconds = 2) => ({
  kind,
  startAt: new Date(Date.parse(NIGHT.from) + minute * 60_000).toISOString(),
  confidence,
  durationSeconds,
});

// Sounds one minute apart are closer than the 90 seconds required, so just the better one stays;
// those ten minutes apart both stay and are put in order of time.
test.each([
  {
    what: 'the more confident of two neighbours',
    sounds: [heard(10), heard(11, 'snore', 0.9)],
    chosen: [1],
  },
  {
    what: 'two distant sounds in order of time',
    sounds: [heard(20, 'speech'), heard(10, 'noise')],
    chosen: [1, 0],
  },
  {
    what: 'a snore rather than speech',
    sounds: [heard(10, 'speech', 1), heard(11, 'snore', 0.5)],
    chosen: [1],
  },
  {
    what: 'a long sound rather than a short one',
    sounds: [heard(10, 'noise', 0.4, 60), heard(11, 'noise', 0.5)],
    chosen: [0],
  },
  { what: 'no sound without a valid time', sounds: [{ ...heard(10), startAt: '' }], chosen: [] },
])('selects $what', ({ sounds, chosen }) => {
  expect(selectNightHighlights(sounds)).toEqual(chosen.map((index) => sounds[index]));
});

test('selects the best eight', () => {
  // Confidence rises from 0 to 11/12 and all are ten minutes apart, so the four least confident
  // drop out.
  const sounds = Array.from({ length: 12 }, (_, index) => heard(index * 10, 'snore', index / 12));
  expect(selectNightHighlights(sounds)).toEqual(sounds.slice(4));
});

// Minutes 0 and 4 share a slot, which 0.9 wins; 5 and 9 tie, so the first stays. Minute 480 is the
// very end and still counts, while -1 and 481 lie outside.
test('marks the most confident snore of every five minutes', () => {
  const sounds = [
    heard(-1),
    heard(0),
    heard(4, 'snore', 0.9),
    heard(5),
    heard(9),
    heard(240, 'noise', 1),
    heard(480),
    heard(481),
  ];
  const marks = snoreTimelineMarks(sounds, NIGHT.from, NIGHT.to);
  expect(marks.map(({ sound, percent }) => [sounds.indexOf(sound), percent])).toEqual([
    [2, (4 / 480) * 100],
    [3, (5 / 480) * 100],
    [6, 100],
  ]);
  expect(snoreTimelineMarks(sounds, NIGHT.to, NIGHT.from)).toEqual([]);
  // A reversed range and one of 16 hours and a second both give no marks.
  expect(snoreTimelineMarks(sounds, NIGHT.from, '2026-02-02T16:00:01Z')).toEqual([]);
});

/*
 * Feeds loudness curves of a known period to `analyzeAcousticRhythm` and checks the rates, the
 * windows over several minutes, and the inputs that must give no result. The rates can be compared
 * exactly because each period is a whole number of half-second bins.
 */
import { describe, expect, test } from 'vitest';
import { readings } from '@/testing/sounds';
import { analyzeAcousticRhythm } from './acoustic-rhythm';

/** Loudness that rises and falls once in `seconds`. */
const breathing =
  (seconds: number, rangeDb = 12) =>
  (t: number) =>
    -50 + (rangeDb / 2) * Math.sin((2 * Math.PI * t) / (seconds * 1000));

const ratesOf = (frames: ReturnType<typeof readings>) =>
  analyzeAcousticRhythm(frames).map(({ cyclesPerMinute }) => cyclesPerMinute);

// Ten seconds are 20 bins, the longest lag that is tried; twelve seconds are 24 bins, so nothing
// is found.
test.each([
  { seconds: 2, rates: [30] },
  { seconds: 4, rates: [15] },
  { seconds: 10, rates: [6] },
  { seconds: 12, rates: [] },
  // Shorter than any breath: reported at twice its length.
  { seconds: 1.5, rates: [20] },
])('finds $rates cycles per minute in a rhythm of $seconds seconds', ({ seconds, rates }) => {
  expect(ratesOf(readings(0, 60, breathing(seconds)))).toEqual(rates);
});

test('analyzes each minute by itself', () => {
  // Windows count from the first reading, at 5000. The flat middle minute gives none, yet the next
  // one still starts at 125,000.
  const windows = analyzeAcousticRhythm(
    readings(5, 185, (t) => (t < 65_000 ? breathing(4)(t) : t < 125_000 ? -50 : breathing(5)(t))),
  );
  expect(windows).toEqual([
    { startT: 5000, endT: 65_000, cyclesPerMinute: 15, confidence: expect.closeTo(1, 1) },
    { startT: 125_000, endT: 185_000, cyclesPerMinute: 12, confidence: expect.closeTo(1, 1) },
  ]);
});

// A range of 5 dB is below the 6 dB required. Rhythms of 4 and 5 seconds have lags 8 and 10, so
// the halves disagree. Without 9000 to 9200, two readings are 400 ms apart, and 300 is the limit.
describe('finds no rhythm', () => {
  const minute = readings(0, 60, breathing(4));
  test.each([
    { when: 'the loudness hardly varies', frames: readings(0, 60, breathing(4, 5)) },
    {
      when: 'the rhythm changes midway',
      frames: readings(0, 60, (t) => breathing(t < 30_000 ? 4 : 5)(t)),
    },
    { when: 'the readings have a gap', frames: minute.filter(({ t }) => t < 9000 || t > 9200) },
    {
      when: 'half a second has only two readings',
      frames: minute.filter(({ t }) => t < 9500 || t >= 10_000 || (t % 200 === 0 && t !== 9800)),
    },
    { when: 'the minute is incomplete', frames: minute.slice(0, -1) },
    { when: 'a reading is out of range', frames: minute.with(70, { t: 7000, db: 1 }) },
  ])('when $when', ({ frames }) => {
    expect(ratesOf(frames)).toEqual([]);
  });
});

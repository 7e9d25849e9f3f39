/*
 * Compares the collector, which sees one reading at a time, with a single analysis of the same
 * half hour.
 */
import { expect, test } from 'vitest';
import { readings } from '@/testing/sounds';
import { analyzeNightSounds } from './night-sounds';
import { SoundCollector } from './sound-collector';

test('finds the same sounds in a stream as in all readings at once', () => {
  // One minute of snoring in three.
  const frames = readings(0, 1805, (t) => (t % 180_000 < 60_000 && t % 4000 < 1000 ? -40 : -60));
  const collector = new SoundCollector();
  let drains = 0;
  const drained = frames.flatMap((frame) => {
    collector.add(frame);
    if (!collector.ready()) return [];
    drains += 1;
    return collector.drain();
  });
  const rest = collector.finish();

  // Confidence is left out because it depends on the length of a run, of which a window may see
  // only a part.
  const timesOf = (events: typeof drained) =>
    events.map(({ kind, startT, endT }) => [kind, startT, endT]);
  // The first drain comes at 300 s. Each keeps 45 s, so the next follows 255 s later: six up to
  // 1,575 s.
  expect(drains).toBeGreaterThan(5);
  expect(rest.length).toBeGreaterThan(0);
  expect(timesOf([...drained, ...rest])).toEqual(timesOf(analyzeNightSounds(frames)));
  expect(collector.finish()).toEqual([]);
});

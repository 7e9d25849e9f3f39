import { expect, test } from 'vitest';
import { readings } from '@/testing/sounds';
import { analyzeNightSounds } from './night-sounds';
import { SoundCollector } from './sound-collector';

test('a night heard bit by bit has the same sounds as one heard at once', () => {
  // Somebody snores for a minute, rests for two, and snores again.
  const frames = readings(0, 1805, (t) => (t % 180_000 < 60_000 && t % 4000 < 1000 ? -40 : -60));
  const collector = new SoundCollector();
  let looks = 0;
  const told = frames.flatMap((frame) => {
    collector.add(frame);
    if (!collector.ready()) return [];
    looks += 1;
    return collector.drain();
  });
  const rest = collector.finish();

  const timesOf = (events: typeof told) =>
    events.map(({ kind, startT, endT }) => [kind, startT, endT]);
  expect(looks).toBeGreaterThan(5);
  expect(rest.length).toBeGreaterThan(0);
  expect(timesOf([...told, ...rest])).toEqual(timesOf(analyzeNightSounds(frames)));
  expect(collector.finish()).toEqual([]);
});

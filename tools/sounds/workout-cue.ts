import { celesta, marimba } from './instruments/percussive';
import { withReverb } from './reverb';
import { mix, type Samples, silence } from './samples';
import { play } from './score';

/** The sound of a completed workout step: two rising notes on marimba and celesta. */
export function workoutCue(): Samples {
  const track = silence(0.9);
  const notes = [
    [0, 'G5', 0.5],
    [0.11, 'C6', 0.7],
  ] as const;
  play(track, { beat: 1, notes, crescendo: [0.8, 0.8] }, ({ hz, duration }) => {
    const tone = celesta(hz, duration);
    mix(tone, marimba(hz, duration, 0.6), 0);
    return tone;
  });
  return withReverb(track, 0.5, 0.25);
}

import { celesta, marimba } from './instruments/struck';
import { inRoom } from './room';
import { place, type Samples, silence } from './samples';
import { play } from './score';

/** A step is done: two rising notes of wood and steel. */
export function workoutCue(): Samples {
  const track = silence(0.9);
  const notes = [
    [0, 'G5', 0.5],
    [0.11, 'C6', 0.7],
  ] as const;
  play(track, { beat: 1, notes, grows: [0.8, 0.8] }, ({ hz, lasts }) => {
    const tone = celesta(hz, lasts);
    place(tone, marimba(hz, lasts, 0.6), 0);
    return tone;
  });
  return inRoom(track, 0.5, 0.25);
}

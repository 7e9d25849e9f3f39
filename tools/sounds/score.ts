import { hz, mix, type Samples } from './samples';

/** A note to be played: `duration` in seconds, `force` from 0 to 1. */
export type Tone = { hz: number; duration: number; force: number };

export type Score = {
  /** The length of a beat in seconds. */
  beat: number;
  /** Start and duration are in beats. */
  notes: readonly (readonly [at: number, note: string, duration: number])[];
  /** The force of the first and the last note. By default the sound grows, to wake gently. */
  crescendo?: readonly [from: number, to: number];
};

/** Plays all notes of a score into a track. */
export function play(track: Samples, score: Score, instrument: (tone: Tone) => Samples): void {
  const { beat, notes, crescendo: [from, to] = [0.35, 1] } = score;
  const last = Math.max(...notes.map(([at]) => at));
  for (const [at, note, duration] of notes) {
    const force = from + ((to - from) * at) / Math.max(last, 1);
    mix(track, instrument({ hz: hz(note), duration: duration * beat, force }), at * beat, force);
  }
}

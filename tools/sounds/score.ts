import { hz, place, type Samples } from './samples';

/** How a note is to sound: for how many seconds, and how strongly, from 0 to 1. */
export type Tone = { hz: number; lasts: number; force: number };

export type Score = {
  /** Seconds. */
  beat: number;
  /** Where each note begins and how long it lasts, in beats. */
  notes: readonly (readonly [at: number, note: string, lasts: number])[];
  /** The first and the last note's strength: a phrase grows, so that nobody is frightened awake. */
  grows?: readonly [from: number, to: number];
};

export function play(track: Samples, score: Score, instrument: (tone: Tone) => Samples): void {
  const { beat, notes, grows: [from, to] = [0.35, 1] } = score;
  const last = Math.max(...notes.map(([at]) => at));
  for (const [at, note, lasts] of notes) {
    const force = from + ((to - from) * at) / Math.max(last, 1);
    place(track, instrument({ hz: hz(note), lasts: lasts * beat, force }), at * beat, force);
  }
}

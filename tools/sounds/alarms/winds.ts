/*
 * Renders flute, horn, choir and orchestral pieces from sustained tones. How the note lengths
 * relate to the next start shapes the phrasing: overlaps join the notes or chords, and gaps
 * separate them. `play` hands the force to the instrument and also scales its output by it, which
 * matters for `horn`, whose timbre depends on force.
 */
import { filtered } from '../filters';
import { drum } from '../instruments/percussive';
import { ensemble, flute, horn } from '../instruments/sustained';
import { withReverb } from '../reverb';
import { mix, type Samples, silence } from '../samples';
import { play } from '../score';

/** A slow flute melody. */
export function qiv_holistic_flute(): Samples {
  const track = silence(7.7);
  // Each note but the last runs 0.1 beats, 37 ms, into the next, which makes the melody legato.
  const notes = [
    [0, 'A4', 2],
    [1.9, 'D5', 4],
    [5.8, 'E5', 1.2],
    [6.9, 'F#5', 1.2],
    [8, 'A5', 4.1],
    [12, 'B5', 1.1],
    [13, 'A5', 1.1],
    [14, 'F#5', 2.1],
    [16, 'D5', 3.2],
  ] as const;
  play(track, { beat: 0.37, notes, crescendo: [0.5, 1] }, flute);
  return withReverb(track, 1.7, 0.6);
}

/** A short horn call on natural harmonics. */
export function reveille(): Samples {
  const track = silence(7);
  // Notes end before the next one starts, so that the repeated E5 is heard twice. The shortest
  // last 0.9 * 0.19 = 0.171 s, just enough for the horn's 0.05 s attack and 0.1 s release.
  const notes = [
    [0, 'G4', 1.6],
    [2, 'C5', 3.6],
    [6, 'G4', 0.9],
    [7, 'C5', 0.9],
    [8, 'E5', 3.6],
    [12, 'C5', 1.6],
    [14, 'E5', 1.6],
    [16, 'G5', 4.6],
    [21, 'E5', 0.9],
    [22, 'E5', 1.6],
    [24, 'G5', 1.6],
    [26, 'C5', 6],
  ] as const;
  play(track, { beat: 0.19, notes, crescendo: [0.45, 1] }, horn);
  return withReverb(track, 1, 0.4);
}

/** Two slow chords of a humming choir. */
export function dawn(): Samples {
  const track = silence(7.8);
  const notes = [
    [0, 'E4', 4.2],
    [0, 'B4', 4.2],
    [0, 'E5', 4.2],
    [0, 'G#5', 4.2],
    [3.3, 'A4', 4.4],
    [3.3, 'C#5', 4.4],
    [3.3, 'E5', 4.4],
    [3.3, 'B5', 4.4],
  ] as const;
  const hum = { attack: 1.3, release: 1.8, softness: 1.4 };
  play(track, { beat: 1, notes, crescendo: [0.6, 1] }, (tone) => ensemble(tone, hum));
  // `filtered` returns a new array, so the track can be mixed with its own filtered copy. Around
  // 950 Hz the level roughly triples, 1 + 2, which colours the hum like a vowel.
  const openMouths = filtered(track, 'band', 950, 0.9);
  mix(track, openMouths, 0, 2);
  return withReverb(track, 1.8, 0.5);
}

/** Strings, horn and drum build up to a major chord. */
export function qiv_cinematic_dawn(): Samples {
  const track = silence(8.4);
  const dark = 'D3 A3 D4 F4'.split(' ').map((note) => [0, note, 2.9] as const);
  const lighter = 'A#3 F4 A#4'.split(' ').map((note) => [2.1, note, 2.6] as const);
  const bright = 'D3 A3 D4 F#4 A4 D5'.split(' ').map((note) => [4.2, note, 4.1] as const);
  const bows = { attack: 0.9, release: 0.9, softness: 1.15 };
  play(
    track,
    { beat: 1, notes: [...dark, ...lighter, ...bright], crescendo: [0.4, 0.75] },
    (tone) => ensemble(tone, bows),
  );
  const call = [
    [2.3, 'A3', 0.95],
    [3.2, 'D4', 1.05],
    [4.2, 'A4', 2.8],
  ] as const;
  // The crescendo counts from second 0, not from the first note: the call starts at 0.1 + 0.9 *
  // 2.3 / 4.2 = 0.59 and reaches 1 at 4.2 s, together with the bright chord and the last drum
  // beat.
  play(track, { beat: 1, notes: call, crescendo: [0.1, 1] }, horn);
  const beats = [0.05, 2.1, 3.75, 3.98, 4.2];
  beats.forEach((at, index) => {
    mix(track, drum(110, 1), at, 0.35 + 0.15 * index);
  });
  return withReverb(track, 2, 0.6);
}

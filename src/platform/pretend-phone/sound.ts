import { z } from 'zod';
import { MINUTE_MS } from '@/platform/time-units';
import { persistentState } from './persistent-state';

/** Loudness in dB, depending on the time in ms. */
const LOUDNESS = {
  quiet: () => -62,
  breathing: (t: number) => -56 + 5 * Math.sin((Math.PI * t) / 2000),
  snoring: (t: number) => (t % 4000 < 1200 ? -28 : -58),
  noise: () => -30,
} satisfies Record<string, (t: number) => number>;

const roomSound = z.enum(['quiet', 'breathing', 'snoring', 'noise']);
type RoomSound = z.infer<typeof roomSound>;

/** A sound during a period, in ms. The last one may have no end. */
const heard = z.object({ from: z.number(), to: z.number().nullable(), like: roomSound });

const stored = persistentState('sound', z.array(heard), []);

/** Whether there are pretend sounds. If not, `recorder` uses the browser's microphone. */
export const hasSounds = () => stored.get().length > 0;

/** Returns a function from an instant, in ms, to the loudness in dB. */
export function roomLoudness(): (instant: number) => number {
  const latestFirst = [...stored.get()].reverse();
  return (instant) => {
    const { like = 'quiet' } =
      latestFirst.find(({ from, to }) => from <= instant && (to === null || instant < to)) ?? {};
    return LOUDNESS[like](instant);
  };
}

type Heard = { like: RoomSound; at?: number; minutes?: number };

const interruptions = new Set<() => void>();

/** Registers the end of the current recording. */
export const onInterruption = (end: () => void) => interruptions.add(end);

/** The sounds for the microphone. They depend on the clock, so a test can skip through a night. */
export const sound = {
  /** Adds sounds, by default from now on and without an end. */
  hear: (...sounds: readonly Heard[]) =>
    stored.set([
      ...stored.get(),
      ...sounds.map(({ like, at = Date.now(), minutes }) => ({
        from: at,
        to: minutes === undefined ? null : at + minutes * MINUTE_MS,
        like,
      })),
    ]),
  /** The latest sound, or null without any. */
  now: () => stored.get().at(-1)?.like ?? null,
  /** Ends the recording, as a phone call does. */
  interrupt() {
    for (const end of interruptions) end();
    interruptions.clear();
  },
  /** Removes all sounds, and returns to the browser's microphone. */
  forget: () => stored.set([]),
};

import { z } from 'zod';
import { keep } from './keep';

/** How loud a room is, in dB; some sounds come and go with the time, in ms. */
const LOUDNESS = {
  quiet: () => -62,
  breathing: (t: number) => -56 + 5 * Math.sin((Math.PI * t) / 2000),
  snoring: (t: number) => (t % 4000 < 1200 ? -28 : -58),
  noise: () => -30,
} satisfies Record<string, (t: number) => number>;

const likes = z.enum(['quiet', 'breathing', 'snoring', 'noise']);
export type RoomSound = z.infer<typeof likes>;

/** What the room sounded like for a while; the last of them may go on. Times are in ms. */
const heard = z.object({ from: z.number(), to: z.number().nullable(), like: likes });

const kept = keep('sound', z.array(heard), []);

/** Otherwise the browser's own microphone is there. */
export const isHearing = () => kept.get().length > 0;

/** For instants in ms. */
export function roomLoudness(): (instant: number) => number {
  const latestFirst = [...kept.get()].reverse();
  return (instant) => {
    const { like = 'quiet' } =
      latestFirst.find(({ from, to }) => from <= instant && (to === null || instant < to)) ?? {};
    return LOUDNESS[like](instant);
  };
}

type Heard = { like: RoomSound; at?: number; minutes?: number };

const interruptions = new Set<() => void>();

/** For the microphone that records now. */
export const onInterruption = (end: () => void) => interruptions.add(end);

/** What the microphone hears. Nights are long: where a test moves the clock, the sound follows. */
export const sound = {
  /** From now on, or at another time, until something else is heard or for some minutes. */
  hear: (...sounds: readonly Heard[]) =>
    kept.set([
      ...kept.get(),
      ...sounds.map(({ like, at = Date.now(), minutes }) => ({
        from: at,
        to: minutes === undefined ? null : at + minutes * 60_000,
        like,
      })),
    ]),
  /** Null while it hears the real room. */
  now: () => kept.get().at(-1)?.like ?? null,
  /** Something else needs the microphone, and ends the recording. */
  interrupt() {
    for (const end of interruptions) end();
    interruptions.clear();
  },
  /** The real room is heard again. */
  forget: () => kept.set([]),
};

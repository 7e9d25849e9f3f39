import type { ReadableRecording } from './readable-recording';

/**
 * The pretend phone's recordings are MP3 files of noise. Each frame stores its loudness as its gain, so
 * that a whole night can be written, measured and cut quickly, and any player plays it.
 */

const FRAME_MS = 36;
/** At 8 kbit/s, one byte is one ms. */
const FRAME_BYTES = 36;
/** MPEG-2 layer III, 8 kbit/s, 16 kHz, mono. */
const HEADER = 0xfff318c0;
const PAIRS = 36;

/** The byte with the first two bits of the gain; the other six are in the next byte. */
const GAIN_AT = 7;
const STEP_DB = 20 * Math.log10(2 ** 0.25);
const FULL_GAIN = 191.5;

/** A frame of coefficients with equal magnitudes and random signs, which sounds like noise. */
function frameOf(randomBit: () => number): Uint8Array {
  const fields: [value: number, bits: number][] = [
    [HEADER, 32],
    [0, 9],
    [PAIRS * 5, 12],
    [PAIRS, 9],
    [0, 18],
    [0b00001_00001_00001, 15],
    [0, 9],
  ];
  for (let pair = 0; pair < PAIRS; pair += 1) {
    fields.push([0, 3], [randomBit(), 1], [randomBit(), 1]);
  }
  const bits = fields.map(([value, length]) => value.toString(2).padStart(length, '0')).join('');
  return Uint8Array.from({ length: FRAME_BYTES }, (_, byte) =>
    Number.parseInt(bits.slice(byte * 8, byte * 8 + 8).padEnd(8, '0'), 2),
  );
}

/** Several frames, since repeating a single one would hum. */
function createFrames(): Uint8Array[] {
  let seed = 1;
  const randomBit = () => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % 2;
  };
  return Array.from({ length: 16 }, () => frameOf(randomBit));
}

/** `loudnessAt` returns the dB at a time in ms since the recording began. */
export function writeRecording(durationMs: number, loudnessAt: (t: number) => number): Blob {
  const frames = createFrames();
  const count = Math.ceil(durationMs / FRAME_MS);
  const bytes = new Uint8Array(count * FRAME_BYTES);
  for (let index = 0; index < count; index += 1) {
    const frame = frames[index % frames.length] ?? [];
    const gain = Math.max(0, Math.round(FULL_GAIN + loudnessAt(index * FRAME_MS) / STEP_DB));
    const start = index * FRAME_BYTES;
    bytes.set(frame, start);
    bytes[start + GAIN_AT] = (frame[GAIN_AT] ?? 0) | (gain >> 6);
    bytes[start + GAIN_AT + 1] = (gain & 63) << 2;
  }
  return new Blob([bytes]);
}

/** Null for a file of another recorder. */
export async function readPretendRecording(file: Blob): Promise<ReadableRecording | null> {
  const header = new DataView(await file.slice(0, 4).arrayBuffer());
  if (header.byteLength < 4 || header.getUint32(0) !== HEADER) return null;
  const frameAt = (t: number) => Math.floor(t / FRAME_MS);
  const cut = (fromMs: number, toMs: number) =>
    file.slice(frameAt(fromMs) * FRAME_BYTES, (frameAt(toMs - 1) + 1) * FRAME_BYTES);
  return {
    durationMs: (file.size / FRAME_BYTES) * FRAME_MS,
    cut,
    async loudness(fromMs, toMs) {
      const bytes = new Uint8Array(await cut(fromMs, toMs).arrayBuffer());
      return (t) => {
        const at = (frameAt(t) - frameAt(fromMs)) * FRAME_BYTES + GAIN_AT;
        const gain = (((bytes[at] ?? 0) & 3) << 6) | ((bytes[at + 1] ?? 0) >> 2);
        return (gain - FULL_GAIN) * STEP_DB;
      };
    },
  };
}

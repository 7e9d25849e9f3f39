import type { ReadableRecording } from './readable-recording';

/** In Hz: enough to tell how loud a room is, and to hear a clip. */
const SAMPLE_RATE = 8000;
const READING_SAMPLES = SAMPLE_RATE / 10;
/** About half an hour. A longer one does not fit into a page's memory. */
const LARGEST_BYTES = 5_000_000;

const ascii = (text: string) => [...text].map((letter) => letter.charCodeAt(0));
const little = (value: number, bytes: number) =>
  Array.from({ length: bytes }, (_, index) => (value >> (8 * index)) & 255);

/** A WAV file of one channel and two bytes a sample. */
function wavOf(samples: Float32Array): Blob {
  const size = samples.length * 2;
  const header = [
    ...ascii('RIFF'),
    ...little(36 + size, 4),
    ...ascii('WAVEfmt '),
    ...little(16, 4),
    ...little(1, 2),
    ...little(1, 2),
    ...little(SAMPLE_RATE, 4),
    ...little(SAMPLE_RATE * 2, 4),
    ...little(2, 2),
    ...little(16, 2),
    ...ascii('data'),
    ...little(size, 4),
  ];
  const wave = Int16Array.from(samples, (sample) => Math.max(-1, Math.min(1, sample)) * 32_767);
  return new Blob([Uint8Array.from(header), wave]);
}

/** What the browser's own microphone recorded. */
export async function readRoomRecording(file: Blob): Promise<ReadableRecording> {
  if (file.size > LARGEST_BYTES) throw new Error('This recording is too long for a browser');
  const context = new OfflineAudioContext(1, 1, SAMPLE_RATE);
  const sound = await context.decodeAudioData(await file.arrayBuffer());
  const samples = sound.getChannelData(0);
  const placeOf = (t: number) => Math.round((t * SAMPLE_RATE) / 1000);
  return {
    durationMs: sound.duration * 1000,
    cut: (fromMs, toMs) => wavOf(samples.slice(placeOf(fromMs), placeOf(toMs))),
    loudness: async () => (t) => {
      const part = samples.subarray(placeOf(t), placeOf(t) + READING_SAMPLES);
      return 20 * Math.log10(part.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0));
    },
  };
}

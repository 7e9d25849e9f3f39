import type { ReadableRecording } from './readable-recording';

/** In Hz. Low, but enough to measure loudness and to play a clip. */
const SAMPLE_RATE = 8000;
const READING_SAMPLES = SAMPLE_RATE / 10;
/** About half an hour. Longer recordings take too much memory when decoded. */
const MAX_BYTES = 5_000_000;

const ascii = (text: string) => [...text].map((letter) => letter.charCodeAt(0));
const littleEndian = (value: number, bytes: number) =>
  Array.from({ length: bytes }, (_, index) => (value >> (8 * index)) & 255);

/** Encodes a mono WAV file with 16 bits per sample. */
function wavOf(samples: Float32Array): Blob {
  const size = samples.length * 2;
  const header = [
    ...ascii('RIFF'),
    ...littleEndian(36 + size, 4),
    ...ascii('WAVEfmt '),
    ...littleEndian(16, 4),
    ...littleEndian(1, 2),
    ...littleEndian(1, 2),
    ...littleEndian(SAMPLE_RATE, 4),
    ...littleEndian(SAMPLE_RATE * 2, 4),
    ...littleEndian(2, 2),
    ...littleEndian(16, 2),
    ...ascii('data'),
    ...littleEndian(size, 4),
  ];
  const wave = Int16Array.from(samples, (sample) => Math.max(-1, Math.min(1, sample)) * 32_767);
  return new Blob([Uint8Array.from(header), wave]);
}

/** Reads a recording that was made with the browser's microphone. */
export async function readRoomRecording(file: Blob): Promise<ReadableRecording> {
  if (file.size > MAX_BYTES) throw new Error('This recording is too long for a browser');
  const context = new OfflineAudioContext(1, 1, SAMPLE_RATE);
  const sound = await context.decodeAudioData(await file.arrayBuffer());
  const samples = sound.getChannelData(0);
  const indexAt = (t: number) => Math.round((t * SAMPLE_RATE) / 1000);
  return {
    durationMs: sound.duration * 1000,
    cut: (fromMs, toMs) => wavOf(samples.slice(indexAt(fromMs), indexAt(toMs))),
    loudness: async () => (t) => {
      const part = samples.subarray(indexAt(t), indexAt(t) + READING_SAMPLES);
      return 20 * Math.log10(part.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0));
    },
  };
}

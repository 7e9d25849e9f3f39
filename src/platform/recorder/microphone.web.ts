/*
 * Records the microphone into memory and writes one file at the end. The same stream feeds a
 * MediaRecorder, which collects the parts, and an analyser, which is sampled for loudness.
 * `createRecording` turns both into a `Recording`, and its `handleEnd` is tied to the recorder's
 * stop event.
 */
import { addressOf, writeFile } from '../files/browser-files.web';
import { createRecording } from './recording';
import type { LoudnessReading, Recording, RecordingFormat } from './types';

const QUIETEST_DB = -90;
const READING_MS = 100;
const MAX_READINGS_PER_CALL = 3000;
/** Slightly longer than the time between two readings, so that no sound is missed. */
const READING_SAMPLES = 8192;

/** Measures the loudness until `end` is called. */
function measureLoudness(
  stream: MediaStream,
): [readings: LoudnessReading[], end: () => Promise<void>] {
  const context = new AudioContext();
  const analyser = new AnalyserNode(context, { fftSize: READING_SAMPLES });
  context.createMediaStreamSource(stream).connect(analyser);
  const samples = new Float32Array(READING_SAMPLES);
  const readings: LoudnessReading[] = [];
  const startedAt = Date.now();
  const reading = setInterval(() => {
    analyser.getFloatTimeDomainData(samples);
    const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
    // Silence has a peak of 0, whose logarithm is -Infinity, so the lower bound turns it into -90.
    // A peak of 0.5 gives about -6, and peaks above 1 are held at 0.
    const db = Math.min(0, Math.max(QUIETEST_DB, 20 * Math.log10(peak)));
    readings.push({ t: Date.now() - startedAt, db });
  }, READING_MS);
  return [
    readings,
    () => {
      clearInterval(reading);
      return context.close();
    },
  ];
}

/** Records with the browser's MediaRecorder. */
export async function recordMicrophone({
  bitRate,
  maxFileBytes,
}: RecordingFormat): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  const microphone = new MediaRecorder(stream, { audioBitsPerSecond: bitRate });
  // The stop event follows the last `dataavailable`, so `parts` is complete once this resolves.
  const ended = new Promise((resolve) => microphone.addEventListener('stop', resolve));
  const parts: Blob[] = [];
  microphone.addEventListener('dataavailable', ({ data }) => {
    parts.push(data);
    const size = parts.reduce((sum, part) => sum + part.size, 0);
    if (size >= maxFileBytes && microphone.state === 'recording') microphone.stop();
  });
  // Hands over a part about every second; without the interval the size could not be checked while
  // recording.
  microphone.start(1000);
  const [readings, endMeasuring] = measureLoudness(stream);

  const address = addressOf('cache', 'Audio', `recording-${crypto.randomUUID()}.webm`);
  const { recording, handleEnd } = createRecording({
    address,
    isRecording: () => microphone.state === 'recording',
    // Removes the readings from the very array that the timer fills. 3000 readings, 100 ms apart,
    // are five minutes.
    takeLoudness: () => readings.splice(0, MAX_READINGS_PER_CALL),
    async finish() {
      if (microphone.state !== 'inactive') microphone.stop();
      await ended;
      // A retry closes a context that is closed already, which rejects; the file must be written
      // all the same.
      await endMeasuring().catch(() => undefined);
      for (const track of stream.getTracks()) track.stop();
      await writeFile(address, new Blob(parts));
    },
  });
  // Runs after a requested stop too, but `handleEnd` returns early then because the file is
  // already being completed.
  void ended.then(handleEnd);
  return recording;
}

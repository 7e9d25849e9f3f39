import { addressOf, writeFile } from '../files/browser-files.web';
import { recordingWith } from './recording';
import type { Recording, RecordingFormat } from './types';

const QUIETEST_DB = -90;
/** A little more than the tenth of a second between two looks. */
const READ_SAMPLES = 8192;

/** With the browser's own microphone. */
export async function recordMicrophone({
  bitRate,
  maxFileBytes,
}: RecordingFormat): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  const context = new AudioContext();
  const analyser = new AnalyserNode(context, { fftSize: READ_SAMPLES });
  context.createMediaStreamSource(stream).connect(analyser);
  const samples = new Float32Array(READ_SAMPLES);

  const microphone = new MediaRecorder(stream, { audioBitsPerSecond: bitRate });
  const ended = new Promise((resolve) => microphone.addEventListener('stop', resolve));
  const parts: Blob[] = [];
  microphone.addEventListener('dataavailable', ({ data }) => {
    parts.push(data);
    const size = parts.reduce((sum, part) => sum + part.size, 0);
    if (size >= maxFileBytes && microphone.state === 'recording') microphone.stop();
  });
  microphone.start(1000);

  const address = addressOf('cache', 'Audio', `recording-${crypto.randomUUID()}.webm`);
  const { recording, endByItself } = recordingWith({
    address,
    read(t) {
      analyser.getFloatTimeDomainData(samples);
      const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
      const db = Math.min(0, Math.max(QUIETEST_DB, 20 * Math.log10(peak)));
      return { isRecording: microphone.state === 'recording', readings: [{ t, db }] };
    },
    async finish() {
      if (microphone.state !== 'inactive') microphone.stop();
      await ended;
      for (const track of stream.getTracks()) track.stop();
      await context.close();
      await writeFile(address, new Blob(parts));
    },
  });
  void ended.then(endByItself);
  return recording;
}

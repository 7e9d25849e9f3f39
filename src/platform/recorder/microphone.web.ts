import { addressOf, writeFile } from '../files/browser-files.web';
import { recordingWith } from './recording';
import type { Recording, RecordingFormat } from './types';

/** With the browser's own microphone. */
export async function recordMicrophone({
  bitRate,
  maxFileBytes,
}: RecordingFormat): Promise<Recording> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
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
    isRecording: () => microphone.state === 'recording',
    async finish() {
      if (microphone.state !== 'inactive') microphone.stop();
      await ended;
      for (const track of stream.getTracks()) track.stop();
      await writeFile(address, new Blob(parts));
    },
  });
  void ended.then(endByItself);
  return recording;
}

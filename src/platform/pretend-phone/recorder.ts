import { addressOf, writeFile } from '../files/browser-files.web';
import { recordingWith } from '../recorder/recording';
import type { Recording, RecordingFormat } from '../recorder/types';
import { writeRecording } from './pretend-recording';
import { isHearing, onInterruption, roomLoudness } from './sound';

const READING_MS = 100;

/** Null while the pretend phone was told of no sound. */
export function recordPretendSound({ bitRate, maxFileBytes }: RecordingFormat): Recording | null {
  if (!isHearing()) return null;
  const startedAt = Date.now();
  const fullAfterMs = (maxFileBytes * 8 * 1000) / bitRate;
  const address = addressOf('cache', 'Audio', `recording-${crypto.randomUUID()}.m4a`);
  let heardUntil = 0;

  const { recording, endByItself } = recordingWith({
    address,
    read(t) {
      const loudnessAt = roomLoudness();
      const readings = [];
      for (; heardUntil + READING_MS <= t; heardUntil += READING_MS) {
        readings.push({ t: heardUntil + READING_MS, db: loudnessAt(startedAt + heardUntil) });
      }
      return { isRecording: true, readings };
    },
    async finish() {
      clearTimeout(untilFull);
      const loudnessAt = roomLoudness();
      const durationMs = Math.min(fullAfterMs, Date.now() - startedAt);
      await writeFile(
        address,
        writeRecording(durationMs, (t) => loudnessAt(startedAt + t)),
      );
    },
  });
  const untilFull = setTimeout(endByItself, fullAfterMs);
  onInterruption(endByItself);
  return recording;
}

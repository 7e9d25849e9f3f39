import { z } from 'zod';
import { MINUTE_MS } from '@/platform/time-units';
import { addressOf, writeFile } from '../files/browser-files.web';
import { createRecording } from '../recorder/recording';
import type { Recording, RecordingFormat } from '../recorder/types';
import { persistentState } from './persistent-state';
import { writeRecording } from './pretend-recording';
import { hasSounds, onInterruption, roomLoudness } from './sound';

const SAVING_MS = MINUTE_MS;
const READING_MS = 100;
const MAX_READINGS_PER_CALL = 3000;

/** The running recording. Its file is written at the end, or by the next page if this one is closed. */
const running = z.object({ address: z.string(), startedAt: z.number(), heardUntil: z.number() });
const stored = persistentState('recording', running.nullable(), null);

function write({ address, startedAt, heardUntil }: z.infer<typeof running>) {
  const loudnessAt = roomLoudness();
  const file = writeRecording(heardUntil - startedAt, (t) => loudnessAt(startedAt + t));
  return writeFile(address, file);
}

/** Writes the file, and only then forgets the recording, so that a closed page loses nothing. */
async function finishFile(recording: z.infer<typeof running>) {
  await write(recording);
  if (stored.get()?.address === recording.address) stored.set(null);
}

async function finishInterrupted() {
  const interrupted = stored.get();
  if (interrupted) await finishFile(interrupted);
}

/** Await this before reading a recording, which may be one that the last page had left unfinished. */
export const interruptedFinished = finishInterrupted().catch(() => undefined);

/** Null unless the pretend phone was given sounds to record. */
export function recordPretendSound({ bitRate, maxFileBytes }: RecordingFormat): Recording | null {
  if (!hasSounds()) return null;
  const startedAt = Date.now();
  const fullAfterMs = (maxFileBytes * 8 * 1000) / bitRate;
  const address = addressOf('cache', 'Audio', `recording-${crypto.randomUUID()}.aac`);
  const heard = () => ({
    address,
    startedAt,
    heardUntil: Math.min(startedAt + fullAfterMs, Date.now()),
  });
  stored.set(heard());
  const saving = setInterval(() => stored.set(heard()), SAVING_MS);

  let readUntil = startedAt;
  let endedAt = Number.POSITIVE_INFINITY;

  const { recording, handleEnd } = createRecording({
    address,
    isRecording: () => true,
    takeLoudness() {
      const loudnessAt = roomLoudness();
      const ms = Math.min(heard().heardUntil, endedAt) - readUntil;
      const count = Math.min(MAX_READINGS_PER_CALL, Math.floor(ms / READING_MS));
      const readings = Array.from({ length: count }, (_, index) => {
        const instant = readUntil + index * READING_MS;
        return { t: instant + READING_MS - startedAt, db: loudnessAt(instant) };
      });
      readUntil += count * READING_MS;
      return readings;
    },
    async finish() {
      endedAt = Math.min(endedAt, Date.now());
      clearTimeout(untilFull);
      clearInterval(saving);
      await finishFile(heard());
    },
  });
  const untilFull = setTimeout(handleEnd, fullAfterMs);
  onInterruption(handleEnd);
  return recording;
}

import { z } from 'zod';
import { addressOf, writeFile } from '../files/browser-files.web';
import { recordingWith } from '../recorder/recording';
import type { Recording, RecordingFormat } from '../recorder/types';
import { keep } from './keep';
import { writeRecording } from './pretend-recording';
import { isHearing, onInterruption, roomLoudness } from './sound';

const SAVING_MS = 60_000;
const READING_MS = 100;
const READINGS_AT_ONCE = 3000;

/** A phone's file grows while it records. Here it is written once, also when the page was closed. */
const running = z.object({ address: z.string(), startedAt: z.number(), heardUntil: z.number() });
const kept = keep('recording', running.nullable(), null);

function write({ address, startedAt, heardUntil }: z.infer<typeof running>) {
  const loudnessAt = roomLoudness();
  const file = writeRecording(heardUntil - startedAt, (t) => loudnessAt(startedAt + t));
  return writeFile(address, file);
}

/** Until its file is there, the next page would write it. */
async function finishFile(recording: z.infer<typeof running>) {
  await write(recording);
  if (kept.get()?.address === recording.address) kept.set(null);
}

async function writeCutOff() {
  const cutOff = kept.get();
  if (cutOff) await finishFile(cutOff);
}

/** Whoever reads a recording waits for this. */
export const cutOffWritten = writeCutOff().catch(() => undefined);

/** Null while the pretend phone was told of no sound. */
export function recordPretendSound({ bitRate, maxFileBytes }: RecordingFormat): Recording | null {
  if (!isHearing()) return null;
  const startedAt = Date.now();
  const fullAfterMs = (maxFileBytes * 8 * 1000) / bitRate;
  const address = addressOf('cache', 'Audio', `recording-${crypto.randomUUID()}.aac`);
  const heard = () => ({
    address,
    startedAt,
    heardUntil: Math.min(startedAt + fullAfterMs, Date.now()),
  });
  kept.set(heard());
  const saving = setInterval(() => kept.set(heard()), SAVING_MS);

  let toldUntil = startedAt;
  let endedAt = Number.POSITIVE_INFINITY;

  const { recording, endByItself } = recordingWith({
    address,
    isRecording: () => true,
    takeLoudness() {
      const loudnessAt = roomLoudness();
      const ms = Math.min(heard().heardUntil, endedAt) - toldUntil;
      const count = Math.min(READINGS_AT_ONCE, Math.floor(ms / READING_MS));
      const readings = Array.from({ length: count }, (_, index) => {
        const instant = toldUntil + index * READING_MS;
        return { t: instant + READING_MS - startedAt, db: loudnessAt(instant) };
      });
      toldUntil += count * READING_MS;
      return readings;
    },
    async finish() {
      endedAt = Math.min(endedAt, Date.now());
      clearTimeout(untilFull);
      clearInterval(saving);
      await finishFile(heard());
    },
  });
  const untilFull = setTimeout(endByItself, fullAfterMs);
  onInterruption(endByItself);
  return recording;
}

import { MINUTE_MS } from '@/platform/time-units';
import type { AudioClips } from '../audio-clips/types';
import { addressOf, deleteFile, readAddress, writeFile } from '../files/browser-files.web';
import type { OptionalModule } from '../optional-module';
import { has } from './equipment';
import { readPretendRecording } from './pretend-recording';
import type { ReadableRecording } from './readable-recording';
import { interruptedFinished } from './recorder';
import { readRoomRecording } from './room-recording';

const QUIETEST_DB = -90;
const READING_MS = 100;
const MAX_METERED_MS = 30 * MINUTE_MS;

async function open(address: string): Promise<ReadableRecording> {
  await interruptedFinished;
  const file = await readAddress(address);
  return (await readPretendRecording(file)) ?? readRoomRecording(file);
}

const module: AudioClips = {
  async extractAsync(address, startsMs, endsMs) {
    const recording = await open(address);
    const clips: string[] = [];
    try {
      for (const [index, startMs] of startsMs.entries()) {
        const clip = addressOf('documents', 'ovra-night-clips', `${crypto.randomUUID()}.m4a`);
        clips.push(clip);
        await writeFile(clip, recording.cut(startMs, endsMs[index] ?? startMs));
      }
    } catch (error) {
      await Promise.all(clips.map(deleteFile));
      throw error;
    }
    return clips;
  },
  async meterAsync(address, fromMs, toMs) {
    if (toMs - fromMs > MAX_METERED_MS) throw new Error('This range is too long');
    const loudnessAt = await (await open(address)).loudness(fromMs, toMs);
    const readings: number[] = [];
    for (let t = Math.ceil(fromMs / READING_MS) * READING_MS; t < toMs; t += READING_MS) {
      readings.push(t, Math.min(0, Math.max(QUIETEST_DB, loudnessAt(t))));
    }
    return readings;
  },
  durationAsync: async (address) => (await open(address)).durationMs,
};

export const audioClipService: OptionalModule<AudioClips> = {
  load: async () => (has('OvraAudioClips') ? module : null),
};

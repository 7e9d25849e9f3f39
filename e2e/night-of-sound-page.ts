import { player } from '@/platform/player';
import { recorder } from '@/platform/recorder';
import type { Recording } from '@/platform/recorder/types';
import {
  analyzeRecordedNightReport,
  recordedAudioDuration,
} from '@/sleep/sound/analysis/recorded-audio';
import { extractNightEventClips } from '@/sleep/sound/clip-extraction';
import { NIGHT_RECORDING_OPTIONS } from '@/sleep/sound/recording-format';

const HOUR_MS = 3_600_000;

let recording: Recording | undefined;

/** Somebody who snores for a quarter of an hour, three hours from now. */
export async function fallAsleep() {
  window.pretendPhone?.permissions.set('microphone', 'granted');
  // Snores follow the clock: begun within one, the quarter of an hour would have two halves more.
  const thisMinute = Math.floor(Date.now() / 60_000) * 60_000;
  window.pretendPhone?.sound.hear(
    { like: 'breathing' },
    { like: 'snoring', at: thisMinute + 3 * HOUR_MS, minutes: 15 },
  );
  recording = await recorder.start(NIGHT_RECORDING_OPTIONS);
}

export async function wakeUp() {
  const address = (await recording?.stop()) ?? null;
  const durationMs = (await recordedAudioDuration(address)) ?? 0;
  const report = await analyzeRecordedNightReport(address, durationMs);
  const snores = report?.events.filter(({ kind }) => kind === 'snore') ?? [];
  const clips = await extractNightEventClips(address, snores, durationMs);
  return {
    address,
    hours: durationMs / HOUR_MS,
    status: report?.status,
    snores: snores.length,
    quietMinutes: report?.acousticRhythmWindows.length,
    clips: clips.filter((clip) => clip !== null),
  };
}

/** From that second to the end. */
export async function hear(address: string, second: number): Promise<void> {
  const sound = await player.open(address);
  await sound.seekTo(second);
  const ended = new Promise<void>((resolve) => {
    sound.onEnd(resolve);
  });
  await sound.play();
  await ended;
  sound.release();
}

import { player } from '@/platform/player';
import { recorder } from '@/platform/recorder';
import type { Recording } from '@/platform/recorder/types';
import { HOUR_MS } from '@/platform/time-units';
import {
  analyzeRecordedNightReport,
  recordedAudioDuration,
} from '@/sleep/sound/analysis/recorded-audio';
import { extractNightEventClips } from '@/sleep/sound/clip-extraction';
import { NIGHT_RECORDING_OPTIONS } from '@/sleep/sound/recording-format';

let recording: Recording | undefined;

/** Starts a recording with 15 minutes of snoring after three hours. */
export async function fallAsleep() {
  window.pretendPhone?.permissions.set('microphone', 'granted');
  // Snores begin with the minute; starting within one would cut the first and the last in half.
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

/** Plays the file from that second to its end. */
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

import { MINUTE_MS } from '@/platform/time-units';
import type { NightSoundEvent, SoundFrame } from '../night-audio';
import { DB_FLOOR } from './night-sounds';

const QUIET_SHARE = 0.1;
const USUAL_FLOOR_DB = -60;

/**
 * `minutes` is the length of the night. A snore more than a minute after the last one starts an episode.
 * Not used by a screen yet.
 */
export function summarizeNightSounds(events: readonly NightSoundEvent[], minutes: number) {
  const snores = events.filter(({ kind }) => kind === 'snore').sort((a, b) => a.startT - b.startT);
  const episodes = snores.filter(({ startT }, index) => {
    const previous = snores[index - 1];
    return !previous || startT - previous.endT > MINUTE_MS;
  });
  const snored = snores.reduce((total, { startT, endT }) => total + endT - startT, 0) / MINUTE_MS;
  return {
    snoreMinutes: Math.round(snored),
    snoreEpisodes: episodes.length,
    speechEvents: events.filter(({ kind }) => kind === 'speech').length,
    loudestDb: events.length > 0 ? Math.max(...events.map(({ peakDb }) => peakDb)) : null,
    snorePercent: minutes > 0 ? Math.round((snored / minutes) * 100) : 0,
  };
}

/** The 10th percentile of the loudness. Not used by a screen yet. */
export function noiseFloorDb(readings: readonly SoundFrame[]): number {
  const sorted = readings.map(({ db }) => db).sort((a, b) => a - b);
  return sorted[Math.floor(QUIET_SHARE * sorted.length)] ?? USUAL_FLOOR_DB;
}

/** `amplitude` is linear, from 0 to 1. Not used by a screen yet. */
export function amplitudeToDb(amplitude: number): number {
  const isHeard = amplitude > 0 && Number.isFinite(amplitude);
  return isHeard ? Math.min(0, Math.max(DB_FLOOR, 20 * Math.log10(amplitude))) : DB_FLOOR;
}

import type { NightSoundEvent, SoundFrame } from '../night-audio';
import { DB_FLOOR } from './night-sounds';

const MINUTE_MS = 60_000;
const QUIET_SHARE = 0.1;
const USUAL_FLOOR_DB = -60;

/** What was heard in a night of so many minutes; a snore after a minute's pause begins an episode. */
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

/** How loud a room is when nothing is heard in it. */
export function noiseFloorDb(readings: readonly SoundFrame[]): number {
  const sorted = readings.map(({ db }) => db).sort((a, b) => a - b);
  return sorted[Math.floor(QUIET_SHARE * sorted.length)] ?? USUAL_FLOOR_DB;
}

/** Of a sample between 0 and 1. */
export function amplitudeToDb(amplitude: number): number {
  const isHeard = amplitude > 0 && Number.isFinite(amplitude);
  return isHeard ? Math.min(0, Math.max(DB_FLOOR, 20 * Math.log10(amplitude))) : DB_FLOOR;
}

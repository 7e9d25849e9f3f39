import { MINUTE_MS } from '@/platform/time-units';
import { measuredNight } from '@/sleep/get-nights';
import { epochStart } from '@/sleep/measure/activity-epochs';
import { analyzeNight } from '@/sleep/measure/night-analysis';
import { assessStoredNight } from '@/sleep/measure/stored-night-assessment';
import type { NightFinalizationJob } from '@/sleep/sound/analysis/finalization-queue';
import type { SleepNight } from '@/sleep/to-sleep-night';

/** Scores the night from its motion alone. The analysis of its recordings follows later. */
export function nightFromMotion(job: NightFinalizationJob, stored: SleepNight | null): SleepNight {
  const { ownerId, date, startedAt, finishedAt, timeZone, snapshot } = job;
  // A clock that was set back gives epochs before the start; others come after the finish.
  const epochs = snapshot.epochs.filter(({ t }) => t >= epochStart(startedAt) && t < finishedAt);
  const analysis = analyzeNight(epochs, { startAt: startedAt, endAt: finishedAt });
  if (!analysis || finishedAt <= startedAt) throw new Error('Invalid night interval');
  const lengths = snapshot.recordingSegments.map(({ durationMs }) => durationMs ?? 0);
  const totalKnownMinutes = lengths.reduce((total, ms) => total + ms, 0) / MINUTE_MS;
  return measuredNight(
    {
      ownerId,
      date,
      analysis,
      source: 'sensor',
      timezone: timeZone,
      acousticRhythmWindows: [],
      audioAnalysis: { status: 'unavailable', analyzedRanges: [], totalKnownMinutes },
    },
    stored,
  );
}

function quality(night: SleepNight): number {
  const { reason } = assessStoredNight(night);
  if (reason === null) return 2;
  return reason === 'too-short' ? 0 : 1;
}

/** A night that was too short for an estimate is replaced without a notice. */
export const isNotable = (stored: SleepNight | null) => stored !== null && quality(stored) > 0;

/**
 * Keeps a nap or a night started by mistake from replacing a better one: the better measurement wins,
 * then the longer sleep.
 */
export function isWorse(night: SleepNight, stored: SleepNight | null): boolean {
  if (!stored) return false;
  const lead = quality(night) - quality(stored);
  return lead < 0 || (lead === 0 && night.asleepMinutes < stored.asleepMinutes);
}

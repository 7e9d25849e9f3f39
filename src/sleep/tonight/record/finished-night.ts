import { EPOCH_MS, epochStart } from '@/sleep/measure/activity-epochs';
import { analyzeNight } from '@/sleep/measure/night-analysis';
import { assessStoredNight } from '@/sleep/measure/stored-night-assessment';
import { measuredNight } from '@/sleep/night-store';
import type { NightFinalizationJob } from '@/sleep/sound/analysis/finalization-queue';
import type { SleepNight } from '@/sleep/stored-night';

/** The night as its motion tells it: listening to its recordings takes longer. */
export function nightFromMotion(job: NightFinalizationJob, stored: SleepNight | null): SleepNight {
  const { ownerId, date, startedAt, finishedAt, timeZone, snapshot } = job;
  // Where the clock was set back, minutes seem to come before the night; others come after it.
  const epochs = snapshot.epochs.filter(({ t }) => t >= epochStart(startedAt) && t < finishedAt);
  const analysis = analyzeNight(epochs, { startAt: startedAt, endAt: finishedAt });
  if (!analysis || finishedAt <= startedAt) throw new Error('Invalid night interval');
  const lengths = snapshot.recordingSegments.map(({ durationMs }) => durationMs ?? 0);
  const totalKnownMinutes = lengths.reduce((total, ms) => total + ms, 0) / EPOCH_MS;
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

/** Whether the stored night is the one that began then: it is in bed from that minute on. */
export function isNightOf(night: SleepNight | null, startedAt: number): night is SleepNight {
  const inBedAt = Date.parse(night?.inBedAt ?? '');
  return inBedAt >= epochStart(startedAt) && inBedAt <= startedAt;
}

function quality(night: SleepNight): number {
  const { reason } = assessStoredNight(night);
  if (reason === null) return 2;
  return reason === 'too-short' ? 0 : 1;
}

/** Nobody misses what was too short to be a night. */
export const isWorthTelling = (stored: SleepNight | null) => stored !== null && quality(stored) > 0;

/**
 * A press by mistake, a nap, or the hours after an early waking take no better night away:
 * of two that were measured equally well, it is the one with more sleep.
 */
export function isWorse(night: SleepNight, stored: SleepNight | null): boolean {
  if (!stored) return false;
  const lead = quality(night) - quality(stored);
  return lead < 0 || (lead === 0 && night.asleepMinutes < stored.asleepMinutes);
}

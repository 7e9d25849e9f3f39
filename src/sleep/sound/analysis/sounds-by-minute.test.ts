import { expect, test } from 'vitest';
import { analyzeNightEvidence } from '@/sleep/report/evidence/night-evidence';
import { BEDTIME, night } from '@/testing/nights';
import type { NightSoundEvent } from '../night-audio';
import { soundsByMinute } from './sounds-by-minute';

/** A snore every four seconds from one minute to another. */
const snoring = (from: number, to: number): NightSoundEvent[] =>
  Array.from({ length: (to - from) * 15 }, (_, index) => {
    const startT = from * 60_000 + index * 4000;
    return { kind: 'snore', startT, endT: startT + 1200, peakDb: -30, confidence: 0.9 };
  });

test('reduces 6,000 snores to 400 sounds with the same night evidence', () => {
  const snores = [...snoring(20, 200), ...snoring(220, 440)];
  const merged = soundsByMinute(snores);
  expect([snores.length, merged.length]).toEqual([6000, 400]);

  const owner = { ownerId: 'dana', date: '2026-02-02' };
  const instantOf = (t: number) => new Date(BEDTIME + t).toISOString();
  const evidenceOf = (events: readonly NightSoundEvent[]) =>
    analyzeNightEvidence({
      ...owner,
      startedAt: BEDTIME,
      endedAt: BEDTIME + 480 * 60_000,
      epochs: night(480, { 100: 9 }),
      sounds: events.map(({ startT, endT, ...event }) => ({
        ...owner,
        ...event,
        startAt: instantOf(startT),
        endAt: instantOf(endT),
      })),
      recordings: [],
    });
  const [each, joined] = [evidenceOf(snores), evidenceOf(merged)];
  const same = {
    snoreDetectedSeconds: 7200,
    snoreEpisodes: 2,
    quietWithSnoreMinutes: 399,
    soundWithMovementMinutes: 1,
  };
  expect(each).toMatchObject(same);
  expect(joined).toMatchObject(same);
  expect(joined?.restEstimate).toEqual(each?.restEstimate);
});

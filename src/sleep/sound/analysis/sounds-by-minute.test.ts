import { expect, test } from 'vitest';
import { analyzeNightEvidence } from '@/sleep/report/evidence/night-evidence';
import { BEDTIME, night } from '@/testing/nights';
import type { NightSoundEvent } from '../night-audio';
import { soundsByMinute } from './sounds-by-minute';

/** Snores for so many minutes, every four seconds. */
const snoring = (from: number, to: number): NightSoundEvent[] =>
  Array.from({ length: (to - from) * 15 }, (_, index) => {
    const startT = from * 60_000 + index * 4000;
    return { kind: 'snore', startT, endT: startT + 1200, peakDb: -30, confidence: 0.9 };
  });

test('a night full of snores takes little room, and tells the same', () => {
  const snores = [...snoring(20, 200), ...snoring(220, 440)];
  const told = soundsByMinute(snores);
  expect([snores.length, told.length]).toEqual([6000, 400]);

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
  const [each, joined] = [evidenceOf(snores), evidenceOf(told)];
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

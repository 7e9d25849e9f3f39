/*
 * Checks that thinning snores to three a clock minute leaves the night evidence unchanged. Snores
 * timed from the start of the recording go through soundsByMinute, then both the full and the
 * thinned list become stored sounds with ISO instants, and the two analyses are compared.
 */
import { expect, test } from 'vitest';
import { analyzeNightEvidence } from '@/sleep/report/evidence/night-evidence';
import { BEDTIME, night } from '@/testing/nights';
import type { NightSoundEvent } from '../night-audio';
import { soundsByMinute } from './sounds-by-minute';

/** The recording begins within a minute. */
const RECORDED_AT = BEDTIME + 12_345;

/** A snore every four seconds for some minutes, beginning `from` seconds after bedtime. */
const snoring = (from: number, minutes: number): NightSoundEvent[] =>
  Array.from({ length: minutes * 15 }, (_, index) => {
    const startT = from * 1000 + index * 4000;
    return { kind: 'snore', startT, endT: startT + 1200, peakDb: -30, confidence: 0.9 };
  });

const owner = { ownerId: 'dana', date: '2026-02-02' };
const instantOf = (t: number) => new Date(RECORDED_AT + t).toISOString();
const evidenceOf = (events: readonly NightSoundEvent[]) =>
  analyzeNightEvidence({
    ...owner,
    startedAt: BEDTIME,
    endedAt: BEDTIME + 480 * 60_000,
    epochs: night(480, { 100: 9, 240: 9, 251: 9 }),
    sounds: events.map(({ startT, endT, ...event }) => ({
      ...owner,
      ...event,
      startAt: instantOf(startT),
      endAt: instantOf(endT),
    })),
    recordings: [],
  });

test('reduces 6,000 snores to three a minute, from which the night evidence comes out the same', () => {
  const snores = [
    ...snoring(1210, 180),
    // Pauses of more and of less than a minute, and a single minute between two movements.
    ...snoring(12_080, 20),
    ...snoring(13_330, 10),
    ...snoring(14_700, 1),
    ...snoring(15_200, 189),
  ];
  const fewer = soundsByMinute(snores, RECORDED_AT);
  // The five runs last 400 minutes, but each begins inside a clock minute and so touches one more:
  // 405 minutes with three sounds each make 1215.
  expect([snores.length, fewer.length]).toEqual([6000, 1215]);
  expect(soundsByMinute(fewer, RECORDED_AT)).toEqual(fewer);

  // The event count has to differ between the lists, so it is left out of the comparison.
  const { buckets, soundEventCount, ...expected } = evidenceOf(snores) ?? {};
  // 6000 snores of 1.2 seconds make 7200 seconds, which survive because a merged sound keeps the
  // total length.
  expect(expected).toMatchObject({ snoreEpisodes: 4, snoreDetectedSeconds: 7200 });
  expect(evidenceOf(fewer)).toMatchObject(expected);
});

test('keeps up to three sounds of one kind in a minute', () => {
  const snores = [...snoring(0, 1).slice(0, 3), ...snoring(300, 1).slice(0, 2)];
  const noises = snores.map((snore) => ({ ...snore, kind: 'noise' as const }));
  // Kinds are grouped apart, so no group exceeds three and all ten sounds stay.
  expect(soundsByMinute([...snores, ...noises], BEDTIME)).toHaveLength(10);
});

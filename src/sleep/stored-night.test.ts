import { expect, test, vi } from 'vitest';
import { onWritten } from '@/store/owners-turn';
import { livedNights } from '@/testing/lived-nights';
import { stores } from '@/testing/stores';
import { getNights } from './night-store';
import { evidenceOf, sleepFacts } from './report/night-facts';
import { type SleepNight, toNightRow, toSleepNight } from './stored-night';

const owner = { ownerId: 'dana', today: '2026-03-03', timeZone: 'Asia/Jerusalem' };
const lived = livedNights(owner);
const nights = lived.flatMap(({ night, ...heard }) => (night ? [{ ...heard, night }] : []));
const sizeOf = (night: object) => JSON.stringify(night).length;

test.each(nights)('what is told of a night "$kind" is the same once it is stored', (given) => {
  const tell = (night: SleepNight) => {
    const shown = { ...owner, ...given, night, days: [], isMorning: true };
    const facts = sleepFacts(night);
    return { facts, evidence: evidenceOf(shown, facts.timeline) };
  };
  const { night } = given;
  const row = toNightRow(night);
  expect(tell(toSleepNight(row))).toEqual(tell(night));
  if (night.epochs.length > 300) expect(sizeOf(row)).toBeLessThan(sizeOf(night) / 8);
});

test.each(stores)(
  'nights of earlier versions shrink as they are read ($backend)',
  async (given) => {
    const store = await given.emptyStore();
    const older = nights.slice(0, 3).map(({ night }) => ({ ...night, hasEstimate: null }));
    await store.upsertMany('sleep_night', older);
    const onNews = vi.fn();
    const stop = onWritten(onNews);

    const read = await getNights(store, owner.ownerId, '2026-01-01', owner.today);
    await vi.waitFor(async () => {
      const rows = await store.all('sleep_night');
      expect(rows.filter(({ hasEstimate }) => hasEstimate === null)).toEqual([]);
    });
    const again = await getNights(store, owner.ownerId, '2026-01-01', owner.today);
    expect(again.map(sleepFacts)).toEqual(read.map(sleepFacts));
    expect(again.map(({ revision }) => revision)).toEqual(read.map(({ revision }) => revision));
    expect(onNews).not.toHaveBeenCalled();
    stop();
  },
);

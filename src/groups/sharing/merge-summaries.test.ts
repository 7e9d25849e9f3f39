import { expect, test } from 'vitest';
import { NOTHING_SHARED } from '@/api/sharing-schemas';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { mergeWithOtherPhones, saveReportedSummary } from './merge-summaries';

test.each([
  {
    when: 'an empty phone begins on the same day',
    shown: { stepsToday: 7200, labsCount: 12 },
    own: { stepsToday: 150, labsCount: 0 },
    sees: { stepsToday: 7200, labsCount: 12 },
  },
  {
    when: 'only the empty phone is used on the next day',
    isNextDay: true,
    shown: { stepsToday: 7200, labsCount: 12 },
    own: { stepsToday: 150, labsCount: 0 },
    sees: { stepsToday: 150, labsCount: 12 },
  },
  {
    when: 'a blood value is deleted on the next day',
    isNextDay: true,
    shown: { stepsToday: 7200, labsCount: 12 },
    sent: { stepsToday: 7200, labsCount: 12 },
    own: { stepsToday: null, labsCount: 11 },
    sees: { stepsToday: null, labsCount: 11 },
  },
])('a group sees $sees when $when', async ({ isNextDay, shown, sent, own, sees }) => {
  const store = new MemoryStore({ read: () => null, write: () => {}, remove: () => {} });
  const day = { store, ownerId: 'ruth', groupId: 'walkers', timeZone: DEFAULT_TIMEZONE };
  const first = { ...day, date: '2027-01-05' };
  if (sent) await saveReportedSummary(first, sent);
  // Another group hears of the next day first.
  const date = isNextDay ? '2027-01-06' : first.date;
  await saveReportedSummary({ ...day, date, groupId: 'family' }, own);

  const sharing = {
    visibility: { ...NOTHING_SHARED, steps: true, labs: true },
    summary: shown,
    updatedAt: `${first.date}T18:00:00Z`,
  };
  const merged = await mergeWithOtherPhones({ ...day, date }, own, sharing);
  expect(merged.summary).toMatchObject(sees);
});

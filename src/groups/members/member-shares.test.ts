import { expect, test } from 'vitest';
import type { MemberRecord } from '@/api/group-schemas';
import { NOTHING_SHARED, type SharingSummary, type SharingVisibility } from '@/api/sharing-schemas';
import {
  memberDailyNutrition,
  memberSharedMetrics,
  visibleMemberMealPhotos,
} from './member-shares';

const today = '2026-03-03';
const zone = 'Asia/Jerusalem';
const photo = 'data:image/jpeg;base64,';

type Shared = {
  shows?: SharingVisibility;
  told?: SharingSummary;
  updatedAt?: string | null;
};

const sharing = ({ shows, told, updatedAt = `${today}T08:00:00Z` }: Shared) => ({
  visibility: { ...NOTHING_SHARED, ...shows },
  summary: { ...told },
  updatedAt,
});

test.each<Shared & { what: string; value: string | null; stale?: boolean }>([
  { what: 'a shared 0', shows: { steps: true }, told: { stepsToday: 0 }, value: '0' },
  { what: 'what was walked', shows: { steps: true }, told: { stepsToday: 9000 }, value: '9,000' },
  { what: 'what is hidden', shows: {}, told: { stepsToday: 900 }, value: null },
  { what: 'what was not measured', shows: { steps: true }, told: {}, value: null },
  {
    ...{ what: 'what was told before midnight', updatedAt: '2026-03-02T21:59:59Z' },
    ...{ shows: { steps: true }, told: { stepsToday: 900 }, value: null, stale: true },
  },
  {
    ...{ what: 'what was told at a moment nobody can read', updatedAt: 'today' },
    ...{ shows: { steps: true }, told: { stepsToday: 900 }, value: null, stale: true },
  },
])('$what is seen as $value', ({ what: _, value, stale = false, ...shared }) => {
  const metrics = memberSharedMetrics({ sharing: sharing(shared) }, today, zone);
  const visible = shared.shows?.steps === true;
  const steps = metrics.find(({ key }) => key === 'steps');
  expect(steps).toMatchObject({ visible, value, stale });
  expect(metrics.filter(({ key }) => key !== 'steps').some((each) => each.visible)).toBe(false);
});

test.each([
  { told: { mealCaloriesToday: 1234.5 }, calories: 1235, complete: false },
  { told: { mealCaloriesToday: 0, mealCaloriesCompleteToday: true }, calories: 0, complete: true },
  { told: {}, calories: null, complete: false },
])('the calories $told are seen as $calories', ({ told, ...seen }) => {
  const member = { sharing: sharing({ shows: { meals: true }, told }) };
  expect(memberDailyNutrition(member, today, zone)).toMatchObject(seen);
});

test('photos are seen only where meals and photos are shown, and only small ones of today', () => {
  const uris = [`${photo}AAAA`, `${photo}${'A'.repeat(21_849)}`, 'https://elsewhere.example/a.jpg'];
  const photos = uris.map((thumbnailDataUri, index) => ({ mealId: `${index}`, thumbnailDataUri }));
  const mealPhotos = { visible: true, date: today, consentVersion: null, photos };
  const shown = { sharing: sharing({ shows: { meals: true } }), mealPhotos };
  const seen = (member: Pick<MemberRecord, 'sharing' | 'mealPhotos'>) =>
    visibleMemberMealPhotos(member, today).map(({ mealId }) => mealId);

  expect(seen(shown)).toEqual(['0']);
  expect(seen({ ...shown, sharing: sharing({}) })).toEqual([]);
  expect(seen({ ...shown, mealPhotos: { ...mealPhotos, visible: false } })).toEqual([]);
  expect(seen({ ...shown, mealPhotos: { ...mealPhotos, date: '2026-03-02' } })).toEqual([]);
});

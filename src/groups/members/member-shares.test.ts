import { expect, test } from 'vitest';
import type { MemberRecord } from '@/api/group-schemas';
import { NOTHING_SHARED, type SharingSummary, type SharingVisibility } from '@/api/sharing-schemas';
import { NO_NUMBERS } from '@/testing/no-numbers';
import {
  memberDailyNutrition,
  memberSharedMetrics,
  visibleMemberMealPhotos,
} from './member-shares';

const today = '2026-03-03';
const zone = 'Asia/Jerusalem';
const photo = 'data:image/jpeg;base64,';

type Shared = {
  visibility?: Partial<SharingVisibility>;
  summary?: Partial<SharingSummary>;
  updatedAt?: string | null;
};

const sharing = ({ visibility, summary, updatedAt = `${today}T08:00:00Z` }: Shared) => ({
  visibility: { ...NOTHING_SHARED, ...visibility },
  summary: { ...NO_NUMBERS, ...summary },
  updatedAt,
});

test.each<Shared & { what: string; value: number | null; stale?: boolean }>([
  { what: 'a shared 0', visibility: { steps: true }, summary: { stepsToday: 0 }, value: 0 },
  { what: 'a number', visibility: { steps: true }, summary: { stepsToday: 9000 }, value: 9000 },
  { what: 'a hidden number', visibility: {}, summary: { stepsToday: 900 }, value: null },
  { what: 'a missing number', visibility: { steps: true }, summary: {}, value: null },
  {
    ...{ what: 'a number of yesterday', updatedAt: '2026-03-02T21:59:59Z' },
    ...{ visibility: { steps: true }, summary: { stepsToday: 900 }, value: null, stale: true },
  },
  {
    ...{ what: 'a number with an invalid date', updatedAt: 'today' },
    ...{ visibility: { steps: true }, summary: { stepsToday: 900 }, value: null, stale: true },
  },
])('shows $what as $value', ({ what: _, value, stale = false, ...shared }) => {
  const metrics = memberSharedMetrics({ sharing: sharing(shared) }, today, zone);
  const visible = shared.visibility?.steps === true;
  const steps = metrics.find(({ key }) => key === 'steps');
  expect(steps).toMatchObject({ visible, value, stale });
  expect(metrics.filter(({ key }) => key !== 'steps').some((each) => each.visible)).toBe(false);
});

test.each([
  { summary: { mealCaloriesToday: 1234.5 }, calories: 1235, complete: false },
  {
    summary: { mealCaloriesToday: 0, mealCaloriesCompleteToday: true },
    calories: 0,
    complete: true,
  },
  { summary: {}, calories: null, complete: false },
])('shows the calories $summary as $calories', ({ summary, ...nutrition }) => {
  const member = { sharing: sharing({ visibility: { meals: true }, summary }) };
  expect(memberDailyNutrition(member, today, zone)).toMatchObject(nutrition);
});

test('shows only small photos of today, and only when both meals and photos are shared', () => {
  const uris = [`${photo}AAAA`, `${photo}${'A'.repeat(21_849)}`, 'https://elsewhere.example/a.jpg'];
  const photos = uris.map((thumbnailDataUri, index) => ({ mealId: `${index}`, thumbnailDataUri }));
  const mealPhotos = { visible: true, date: today, consentVersion: null, photos };
  const shown = { sharing: sharing({ visibility: { meals: true } }), mealPhotos };
  const seen = (member: Pick<MemberRecord, 'sharing' | 'mealPhotos'>) =>
    visibleMemberMealPhotos(member, today).map(({ mealId }) => mealId);

  expect(seen(shown)).toEqual(['0']);
  expect(seen({ ...shown, sharing: sharing({}) })).toEqual([]);
  expect(seen({ ...shown, mealPhotos: { ...mealPhotos, visible: false } })).toEqual([]);
  expect(seen({ ...shown, mealPhotos: { ...mealPhotos, date: '2026-03-02' } })).toEqual([]);
});

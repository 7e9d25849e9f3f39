/*
 * Checks the energy estimate with two tables, one of people who get amounts and one of people who
 * get only a status. Each row changes a few details of a shared profile, so that the row itself
 * shows what decides its outcome.
 */
import { expect, test } from 'vitest';
import { estimateDailyEnergy } from './daily-energy';

/**
 * At rest 10 × 70 + 6.25 × 165 - 5 × 40 - 161 = 1370.25 kcal; times 1.6 for moderate activity is
 * 2192.4, rounded to 2200.
 */
const woman = {
  physiologicalSex: 'female',
  weightKg: 70,
  heightCm: 165,
  ageYears: 40,
  activityLevel: 'moderate',
  flags: [] as string[],
};
const man = { ...woman, physiologicalSex: 'male', activityLevel: 'sedentary' };
const emptyProfile = {
  physiologicalSex: null,
  weightKg: null,
  heightCm: null,
  ageYears: null,
  activityLevel: null,
  flags: [],
};

// `kcal` lists the maintenance energy and then the range for losing weight; a single number means
// that the range must be null. The last row sits on the limit: 1700 - 500 = 1200 is still allowed
// for a woman.
test.each([
  { who: 'a woman', person: woman, kcal: [2200, 1700, 1900] },
  {
    who: 'a man',
    person: { ...man, weightKg: 80, heightCm: 180, ageYears: 30 },
    kcal: [2500, 2000, 2200],
  },
  {
    who: 'an underweight woman',
    person: { ...woman, weightKg: 50, activityLevel: 'high' },
    kcal: [2100],
  },
  {
    who: 'a man whose reduced intake would be too low',
    person: { ...man, weightKg: 60, heightCm: 170, ageYears: 70 },
    kcal: [1850],
  },
  {
    who: 'a woman whose reduced intake is just high enough',
    person: { ...woman, weightKg: 60, heightCm: 150, ageYears: 49, activityLevel: 'low' },
    kcal: [1700, 1200, 1400],
  },
])('$who needs $kcal kcal', ({ person, kcal: [maintenanceKcal, low = null, high = null] }) => {
  expect(estimateDailyEnergy(person)).toEqual({
    status: 'ready',
    maintenanceKcal,
    gradualLossLowKcal: low,
    gradualLossHighKcal: high,
  });
});

// Age and flags come before missing details, so pregnancy decides even in an empty profile. In the
// last row 786.5 × 1.4 = 1101.1 is rounded to 1100, below the minimum of 1200.
test.each([
  { when: 'there is no profile', person: null, status: 'missing-details' },
  {
    when: 'the sex is not specified',
    person: { ...woman, physiologicalSex: 'preferNotToSay' },
    status: 'missing-details',
  },
  {
    when: 'the height is implausible',
    person: { ...woman, heightCm: 99 },
    status: 'missing-details',
  },
  { when: 'the weight is 0', person: { ...woman, weightKg: 0 }, status: 'missing-details' },
  { when: 'she is 18', person: { ...woman, ageYears: 18 }, status: 'outside-scope' },
  { when: 'she is 79', person: { ...woman, ageYears: 79 }, status: 'outside-scope' },
  {
    when: 'she is pregnant, even if other details are missing',
    person: { ...emptyProfile, flags: ['pregnancy'] },
    status: 'outside-scope',
  },
  {
    when: 'the maintenance energy is too low',
    person: { ...woman, weightKg: 40, heightCm: 150, ageYears: 78, activityLevel: 'sedentary' },
    status: 'outside-scope',
  },
])('$status when $when', ({ person, status }) => {
  // No amounts may come with these statuses.
  expect(estimateDailyEnergy(person)).toEqual({ status });
});

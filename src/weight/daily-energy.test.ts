import { expect, test } from 'vitest';
import { estimateDailyEnergy } from './daily-energy';

const woman = {
  physiologicalSex: 'female',
  weightKg: 70,
  heightCm: 165,
  ageYears: 40,
  activityLevel: 'moderate',
  flags: [] as string[],
};
const man = { ...woman, physiologicalSex: 'male', activityLevel: 'sedentary' };
const nothingKnown = {
  physiologicalSex: null,
  weightKg: null,
  heightCm: null,
  ageYears: null,
  activityLevel: null,
  flags: [],
};

test.each([
  { who: 'a woman', person: woman, kcal: [2200, 1700, 1900] },
  {
    who: 'a man',
    person: { ...man, weightKg: 80, heightCm: 180, ageYears: 30 },
    kcal: [2500, 2000, 2200],
  },
  {
    who: 'a thin woman, though she eats much',
    person: { ...woman, weightKg: 50, activityLevel: 'high' },
    kcal: [2100],
  },
  {
    who: 'a man who would eat too little',
    person: { ...man, weightKg: 60, heightCm: 170, ageYears: 70 },
    kcal: [1850],
  },
  {
    who: 'a woman right at the least',
    person: { ...woman, weightKg: 60, heightCm: 150, ageYears: 49, activityLevel: 'low' },
    kcal: [1700, 1200, 1400],
  },
])('$who needs $kcal kcal', ({ person, kcal: [maintenanceKcal, lowKcal, highKcal] }) => {
  expect(estimateDailyEnergy(person)).toEqual({
    status: 'ready',
    maintenanceKcal,
    gradualLoss: lowKcal ? { lowKcal, highKcal } : null,
  });
});

test.each([
  { when: 'nobody has answered anything', person: null, status: 'missing-details' },
  {
    when: 'the sex is not told',
    person: { ...woman, physiologicalSex: 'preferNotToSay' },
    status: 'missing-details',
  },
  {
    when: 'the height cannot be one',
    person: { ...woman, heightCm: 99 },
    status: 'missing-details',
  },
  { when: 'the weight is 0', person: { ...woman, weightKg: 0 }, status: 'missing-details' },
  { when: 'she is 18', person: { ...woman, ageYears: 18 }, status: 'outside-scope' },
  { when: 'she is 79', person: { ...woman, ageYears: 79 }, status: 'outside-scope' },
  {
    when: 'she is pregnant, whatever else is missing',
    person: { ...nothingKnown, flags: ['pregnancy'] },
    status: 'outside-scope',
  },
  {
    when: 'so little would keep her weight',
    person: { ...woman, weightKg: 40, heightCm: 150, ageYears: 78, activityLevel: 'sedentary' },
    status: 'outside-scope',
  },
])('$status when $when', ({ person, status }) => {
  expect(estimateDailyEnergy(person)).toEqual({ status });
});

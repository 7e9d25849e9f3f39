import { describe, expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { computeBmi } from './body-mass-index';
import { type EligibilityFlag, parseEligibilityFlags } from './eligibility-flags';
import {
  type PersonalInstruction,
  type RecommendationInput,
  runRecommendations,
} from './recommendations';
import { ALL_RULESETS } from './rule-sets';

const emptyProfile: RecommendationInput = {
  ownerId: 'dana',
  ageYears: null,
  physiologicalSex: null,
  height: null,
  weight: null,
  activityLevel: null,
  trainingPattern: null,
  goal: null,
  flags: [],
  personalInstructions: [],
};

const measuredAt = '2026-01-10';
const dana: RecommendationInput = {
  ...emptyProfile,
  ageYears: 40,
  physiologicalSex: 'female',
  height: { valueCm: 168, measuredAt },
  weight: { valueKg: 70, measuredAt },
  activityLevel: 'low',
};

const now = new Date('2026-03-01T08:00:00Z');
const outcomesOf = (input: RecommendationInput) =>
  runRecommendations(input, { now, runId: 'insights' }).outcomes;

test('lists the missing data of an empty profile, and gives results that need none', () => {
  const needsData = { status: 'needs-data', value: null, range: null };

  expect(outcomesOf(emptyProfile)).toMatchObject({
    energy: {
      ...needsData,
      missingFields: ['ageYears', 'weightKg', 'heightCm', 'physiologicalSex', 'activityLevel'],
    },
    protein: { ...needsData, missingFields: ['weightKg'], unit: 'g/day' },
    water: { ...needsData, missingFields: ['physiologicalSex'] },
    fiber: { status: 'rule-not-approved', range: { low: 25, high: 25 } },
    carbs: null,
    fat: null,
  });
});

test('gives reference amounts for a complete profile, but no energy target', () => {
  expect(outcomesOf(dana)).toMatchObject({
    energy: { status: 'rule-not-approved', value: null, range: null },
    protein: { status: 'rule-not-approved', range: { low: 58.1, high: 58.1 } },
    water: { status: 'rule-not-approved', range: { low: 2000, high: 2000 } },
  });
});

test('needs the physiological sex for energy and water', () => {
  const { energy, water } = outcomesOf({ ...dana, physiologicalSex: 'preferNotToSay' });

  expect(energy.missingFields).toEqual(['physiologicalSex']);
  expect(water.missingFields).toEqual(['physiologicalSex']);
});

test.each([
  { ageYears: 40, trainingPattern: null, kg: 55.5, range: { low: 46.1, high: 46.1 } },
  { ageYears: 70, trainingPattern: 'walker', kg: 70, range: { low: 70, high: 84 } },
  { ageYears: 70, trainingPattern: 'athlete', kg: 70, range: { low: 84, high: 140 } },
])(
  'calculates protein for a $trainingPattern of $ageYears years and $kg kg',
  ({ kg, range, ...person }) => {
    const { protein } = outcomesOf({ ...dana, ...person, weight: { valueKg: kg, measuredAt } });

    expect(protein.range).toEqual(range);
    expect(protein.inputSnapshot).toMatchObject({
      ruleTrack: protein.ruleSetId,
      weightBasisKg: kg,
    });
  },
);

describe('excluding conditions', () => {
  const none: EligibilityFlag[] = [];
  test.each<{
    ageYears: number;
    flags: EligibilityFlag[];
    blocked: Record<'energy' | 'protein' | 'water' | 'fiber', EligibilityFlag[]>;
  }>([
    {
      ageYears: 16,
      flags: ['under18'],
      blocked: {
        energy: ['under18'],
        protein: ['under18'],
        water: ['under18'],
        fiber: ['under18'],
      },
    },
    {
      ageYears: 40,
      flags: ['dialysis', 'pregnancy'],
      blocked: {
        energy: ['pregnancy'],
        protein: ['dialysis', 'pregnancy'],
        water: ['dialysis', 'pregnancy'],
        fiber: ['pregnancy'],
      },
    },
    {
      ageYears: 70,
      flags: ['pregnancy'],
      blocked: { energy: ['pregnancy'], protein: none, water: ['pregnancy'], fiber: ['pregnancy'] },
    },
    {
      ageYears: 40,
      flags: ['clinicianInstruction'],
      blocked: { energy: none, protein: none, water: none, fiber: none },
    },
  ])('$flags at $ageYears', ({ blocked, ...person }) => {
    const { energy, protein, water, fiber } = outcomesOf({ ...dana, ...person });
    const found = { energy, protein, water, fiber };

    for (const domain of ['energy', 'protein', 'water', 'fiber'] as const) {
      const { blockingFlags, status } = found[domain];
      expect([domain, blockingFlags]).toEqual([domain, blocked[domain]]);
      expect(status === 'not-eligible').toBe(blocked[domain].length > 0);
    }
  });
});

test('prefers the latest overriding instruction, also to an excluding condition', () => {
  const water: PersonalInstruction = {
    domain: 'water',
    overridesGeneralRule: true,
    effectiveFrom: '2026-01-01',
    value: 1500,
    unit: null,
    providedByKey: 'self',
  };
  const outcomes = outcomesOf({
    ...dana,
    flags: ['heartFailure', 'proteinRestriction'],
    personalInstructions: [
      water,
      { ...water, effectiveFrom: '2026-03-01', value: 1200, providedByKey: 'clinic' },
      { ...water, effectiveFrom: '2026-04-01', value: 9000, overridesGeneralRule: false },
      { ...water, domain: 'protein', value: 0.6 },
    ],
  });

  const status = 'overridden-by-instruction';
  expect(outcomes.water).toMatchObject({
    status,
    value: 1200,
    unit: 'ml/day',
    source: 'professional-plan',
  });
  expect(outcomes.protein).toMatchObject({ status, value: 0.6, unit: 'g/kg/day', source: 'user' });
});

test.each([
  { cm: 176, kg: 82, bmi: 26.5 },
  { cm: 0, kg: 82, bmi: undefined },
])('computes a body mass index of $bmi for $kg kg and $cm cm', ({ cm, kg, bmi }) => {
  const result = computeBmi({ valueCm: cm, measuredAt }, { valueKg: kg, measuredAt });
  expect(result?.value).toBe(bmi);
});

test.each([
  { stored: null, flags: [] },
  { stored: ['smoker', 'pregnancy', 'dialysis', 'pregnancy', 7], flags: ['pregnancy', 'dialysis'] },
])('reads $flags from $stored', ({ stored, flags }) => {
  expect(parseEligibilityFlags(stored)).toEqual(flags);
});

test('has a text for each rule and source, and no approved rule', () => {
  const textOf = (key: string) =>
    key.split('.').reduce<unknown>((texts, part) => Reflect.get(texts as object, part), he);
  const keys = ALL_RULESETS.flatMap(({ descriptionKey, sources }) => [
    descriptionKey,
    ...sources.map(({ labelKey }) => labelKey),
  ]);
  expect(keys).toHaveLength(12);
  for (const key of keys) expect(textOf(key), key).toMatch(/[א-ת]/);
  expect(
    ALL_RULESETS.filter(({ reviewStatus, review }) => reviewStatus !== 'draft' || review),
  ).toEqual([]);
});

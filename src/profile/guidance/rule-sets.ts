import type { EligibilityFlag } from './eligibility-flags';

export type RuleDomain = 'energy' | 'protein' | 'water' | 'fiber';

export type RuleSource = {
  labelKey: string;
  /** The published title, in English. */
  title: string;
  url: string;
  publishedAt: string | null;
  checkedAt: string;
};

type RulePopulation = {
  minAgeYears: number;
  maxAgeYears: number | null;
  /** Categories that the rule distinguishes; null if it applies to all. */
  physiologicalSex: readonly ('female' | 'male')[] | null;
  excludes: readonly EligibilityFlag[];
};

export type RuleSet = {
  id: string;
  domain: RuleDomain;
  version: string;
  descriptionKey: string;
  unit: string;
  population: RulePopulation;
  sources: readonly RuleSource[];
  reviewStatus: 'draft';
  review: null;
  effectiveFrom: string | null;
  effectiveTo: string | null;
  outputKind: 'personal-target' | 'population-reference';
};

/** Shared by all rule sets: none has been approved by a dietitian yet. */
const DRAFT = {
  version: '0.1.0-draft',
  reviewStatus: 'draft',
  review: null,
  effectiveFrom: null,
  effectiveTo: null,
} as const;

const CHECKED_AT = '2026-09-13';

const ADULTS: RulePopulation = {
  minAgeYears: 18,
  maxAgeYears: null,
  physiologicalSex: null,
  excludes: ['under18', 'pregnancy', 'breastfeeding', 'existingMedicalNutritionPlan'],
};

const ADULTS_FREE_TO_EAT_PROTEIN: RulePopulation = {
  ...ADULTS,
  excludes: [
    'under18',
    'pregnancy',
    'breastfeeding',
    'proteinRestriction',
    'kidneyDisease',
    'dialysis',
    'existingMedicalNutritionPlan',
  ],
};

export const ENERGY_RULESET_DRAFT: RuleSet = {
  ...DRAFT,
  id: 'energy.nasem-eer',
  domain: 'energy',
  descriptionKey: 'rules.energy.description',
  unit: 'kcal/day',
  population: ADULTS,
  sources: [
    {
      labelKey: 'rules.source.nasemEer',
      title: 'NASEM, Dietary Reference Intakes for Energy (2023)',
      url: 'https://nap.nationalacademies.org/read/26818/chapter/2',
      publishedAt: '2023-01-01',
      checkedAt: CHECKED_AT,
    },
  ],
  outputKind: 'personal-target',
};

export const PROTEIN_REFERENCE_ADULT: RuleSet = {
  ...DRAFT,
  id: 'protein.efsa-pri-adult',
  domain: 'protein',
  descriptionKey: 'rules.protein.adultReference',
  unit: 'g/kg/day',
  population: ADULTS_FREE_TO_EAT_PROTEIN,
  sources: [
    {
      labelKey: 'rules.source.efsaProtein',
      title: 'EFSA, Scientific Opinion on Dietary Reference Values for protein',
      url: 'https://efsa.onlinelibrary.wiley.com/doi/abs/10.2903/j.efsa.2012.2557',
      publishedAt: '2012-02-09',
      checkedAt: CHECKED_AT,
    },
  ],
  outputKind: 'population-reference',
};

export const PROTEIN_REFERENCE_ATHLETE: RuleSet = {
  ...DRAFT,
  id: 'protein.nih-ods-athlete-range',
  domain: 'protein',
  descriptionKey: 'rules.protein.athleteRange',
  unit: 'g/kg/day',
  population: ADULTS_FREE_TO_EAT_PROTEIN,
  sources: [
    {
      labelKey: 'rules.source.nihOds',
      title: 'NIH ODS, Dietary Supplements for Exercise and Athletic Performance',
      url: 'https://ods.od.nih.gov/factsheets/ExerciseAndAthleticPerformance-HealthProfessional/',
      publishedAt: null,
      checkedAt: CHECKED_AT,
    },
  ],
  outputKind: 'population-reference',
};

export const PROTEIN_REFERENCE_OLDER_ADULT: RuleSet = {
  ...DRAFT,
  id: 'protein.espen-older-adult',
  domain: 'protein',
  descriptionKey: 'rules.protein.olderAdult',
  unit: 'g/kg/day',
  population: {
    ...ADULTS,
    minAgeYears: 65,
    excludes: ['proteinRestriction', 'kidneyDisease', 'dialysis', 'existingMedicalNutritionPlan'],
  },
  sources: [
    {
      labelKey: 'rules.source.espenGeriatrics',
      title: 'ESPEN practical guideline: Clinical nutrition and hydration in geriatrics (2022)',
      url: 'https://www.espen.org/files/ESPEN-Guidelines/ESPEN_practical_guideline_Clinical_nutrition_and_hydration_in_geriatrics.pdf',
      publishedAt: '2022-01-01',
      checkedAt: CHECKED_AT,
    },
  ],
  outputKind: 'population-reference',
};

export const WATER_REFERENCE_ADULT: RuleSet = {
  ...DRAFT,
  id: 'water.efsa-ai-total-water',
  domain: 'water',
  descriptionKey: 'rules.water.totalWaterReference',
  unit: 'ml/day',
  population: {
    ...ADULTS,
    physiologicalSex: ['female', 'male'],
    excludes: [
      'under18',
      'pregnancy',
      'breastfeeding',
      'fluidRestriction',
      'heartFailure',
      'kidneyDisease',
      'dialysis',
      'existingMedicalNutritionPlan',
    ],
  },
  sources: [
    {
      labelKey: 'rules.source.efsaWater',
      title: 'EFSA, Scientific Opinion on Dietary Reference Values for water',
      url: 'https://efsa.onlinelibrary.wiley.com/doi/abs/10.2903/j.efsa.2010.1459',
      publishedAt: '2010-03-25',
      checkedAt: CHECKED_AT,
    },
  ],
  outputKind: 'population-reference',
};

export const FIBER_REFERENCE_ADULT: RuleSet = {
  ...DRAFT,
  id: 'fiber.efsa-ai-adult',
  domain: 'fiber',
  descriptionKey: 'rules.fiber.adultReference',
  unit: 'g/day',
  population: ADULTS,
  sources: [
    {
      labelKey: 'rules.source.efsaDrvSummary',
      title: 'EFSA, Dietary Reference Values for the EU: summary report',
      url: 'https://www.efsa.europa.eu/sites/default/files/2017_09_DRVs_summary_report.pdf',
      publishedAt: '2017-09-01',
      checkedAt: CHECKED_AT,
    },
  ],
  outputKind: 'population-reference',
};

/** Not used by a screen yet. */
export const ALL_RULESETS: readonly RuleSet[] = [
  ENERGY_RULESET_DRAFT,
  PROTEIN_REFERENCE_ADULT,
  PROTEIN_REFERENCE_ATHLETE,
  PROTEIN_REFERENCE_OLDER_ADULT,
  WATER_REFERENCE_ADULT,
  FIBER_REFERENCE_ADULT,
];

/** Daily amounts. No rule uses the ranges for carbohydrates and fat yet. */
export const REFERENCE_VALUES = {
  proteinAdultGPerKg: 0.83,
  proteinAthleteRangeGPerKg: { low: 1.2, high: 2 },
  proteinOlderAdultMinGPerKg: 1,
  proteinOlderAdultTypicalRangeGPerKg: { low: 1, high: 1.2 },
  totalWaterFemaleMl: 2000,
  totalWaterMaleMl: 2500,
  fiberAdultG: 25,
  carbsEnergyPercentRange: { low: 45, high: 60 },
  fatEnergyPercentRange: { low: 20, high: 35 },
};

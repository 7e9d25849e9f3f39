import type { Strings } from '@/i18n/he';
import { roundTo } from '@/store/rounding';
import type { MeasuredHeight, MeasuredWeight } from './body-mass-index';
import type { EligibilityFlag } from './eligibility-flags';
import {
  ENERGY_RULESET_DRAFT,
  FIBER_REFERENCE_ADULT,
  PROTEIN_REFERENCE_ADULT,
  PROTEIN_REFERENCE_ATHLETE,
  PROTEIN_REFERENCE_OLDER_ADULT,
  REFERENCE_VALUES,
  type RuleDomain,
  type RuleSet,
  type RuleSource,
  WATER_REFERENCE_ADULT,
} from './rule-sets';

/** An amount that was set for this person, by a professional or by themselves ("self"). */
export type PersonalInstruction = {
  domain: RuleDomain;
  overridesGeneralRule: boolean;
  effectiveFrom: string;
  value: number;
  unit: string | null;
  providedByKey: string;
};

export type RecommendationInput = {
  ownerId: string;
  ageYears: number | null;
  physiologicalSex: string | null;
  height: MeasuredHeight | null;
  weight: MeasuredWeight | null;
  activityLevel: string | null;
  trainingPattern: string | null;
  goal: string | null;
  flags: readonly EligibilityFlag[];
  personalInstructions: readonly PersonalInstruction[];
};

/** The data that a result is based on. Screens list it in this order. */
export type InputSnapshot = {
  ageYears: number | null;
  physiologicalSex: string | null;
  weightKg: number | null;
  weightMeasuredAt: string | null;
  heightCm: number | null;
  activityLevel: string | null;
  trainingPattern: string | null;
  goal: string | null;
  ruleTrack?: string;
  weightBasisKg?: number;
};

export type RecommendationOutcome = {
  domain: RuleDomain;
  status: 'needs-data' | 'not-eligible' | 'rule-not-approved' | 'overridden-by-instruction';
  value: number | null;
  /** Both ends are equal where the reference is a single amount. */
  range: { low: number; high: number } | null;
  unit: string;
  source: 'user' | 'professional-plan' | null;
  ruleSetId: string;
  ruleSetVersion: string;
  reviewStatus: RuleSet['reviewStatus'];
  outputKind: RuleSet['outputKind'];
  explanationKey: `rules.explain.${keyof Strings['rules']['explain']}`;
  inputSnapshot: InputSnapshot;
  missingFields: (keyof InputSnapshot)[];
  sources: readonly RuleSource[];
  blockingFlags: EligibilityFlag[];
  computedAt: string;
};

type RecommendationRun = {
  runId: string;
  ownerId: string;
  computedAt: string;
  inputSnapshot: InputSnapshot;
  outcomes: Record<RuleDomain, RecommendationOutcome> & { carbs: null; fat: null };
};

type Clock = { now: Date };

/** The part of the outcome that a rule determines; `evaluate` fills in the rest. */
type Finding = Partial<RecommendationOutcome>;

function snapshotOf(input: RecommendationInput): InputSnapshot {
  return {
    ageYears: input.ageYears,
    physiologicalSex: input.physiologicalSex,
    weightKg: input.weight?.valueKg ?? null,
    weightMeasuredAt: input.weight?.measuredAt ?? null,
    heightCm: input.height?.valueCm ?? null,
    activityLevel: input.activityLevel,
    trainingPattern: input.trainingPattern,
    goal: input.goal,
  };
}

function findInstruction(input: RecommendationInput, ruleSet: RuleSet): Finding | null {
  const instructions = input.personalInstructions.filter(
    ({ domain, overridesGeneralRule }) => overridesGeneralRule && domain === ruleSet.domain,
  );
  const [first] = instructions;
  if (!first) return null;
  const newest = instructions.reduce(
    (latest, next) => (next.effectiveFrom > latest.effectiveFrom ? next : latest),
    first,
  );
  return {
    status: 'overridden-by-instruction',
    value: newest.value,
    unit: newest.unit ?? ruleSet.unit,
    source: newest.providedByKey === 'self' ? 'user' : 'professional-plan',
    explanationKey: 'rules.explain.personalInstruction',
  };
}

export function blockingFlagsFor(input: RecommendationInput, ruleSet: RuleSet): EligibilityFlag[] {
  const { excludes, minAgeYears } = ruleSet.population;
  const blocking = input.flags.filter((flag) => excludes.includes(flag));
  const isMinor = input.ageYears !== null && input.ageYears < Math.min(minAgeYears, 18);
  return isMinor && !blocking.includes('under18') ? [...blocking, 'under18'] : blocking;
}

function findExclusion(input: RecommendationInput, ruleSet: RuleSet): Finding | null {
  const blockingFlags = blockingFlagsFor(input, ruleSet);
  if (blockingFlags.length === 0) return null;
  return {
    status: 'not-eligible',
    blockingFlags,
    explanationKey: 'rules.explain.notEligible',
  };
}

/** Order of precedence: a personal instruction, then an excluding condition, then the rule. */
function evaluate(
  ruleSet: RuleSet,
  input: RecommendationInput,
  { now }: Clock,
  rule: (inputSnapshot: InputSnapshot) => Finding,
): RecommendationOutcome {
  const inputSnapshot = snapshotOf(input);
  if (ruleSet.domain === 'protein') inputSnapshot.ruleTrack = ruleSet.id;
  return {
    domain: ruleSet.domain,
    status: 'needs-data',
    value: null,
    range: null,
    unit: ruleSet.unit,
    source: null,
    ruleSetId: ruleSet.id,
    ruleSetVersion: ruleSet.version,
    reviewStatus: ruleSet.reviewStatus,
    outputKind: ruleSet.outputKind,
    explanationKey: 'rules.explain.needsData',
    inputSnapshot,
    missingFields: [],
    sources: ruleSet.sources,
    blockingFlags: [],
    computedAt: now.toISOString(),
    ...(findInstruction(input, ruleSet) ?? findExclusion(input, ruleSet) ?? rule(inputSnapshot)),
  };
}

const hasCategory = (sex: string | null) => sex === 'female' || sex === 'male';

/** Never gives a number, because the equation is not approved. */
export function evaluateEnergy(input: RecommendationInput, clock: Clock): RecommendationOutcome {
  return evaluate(ENERGY_RULESET_DRAFT, input, clock, () => {
    const needed = {
      ageYears: input.ageYears !== null,
      weightKg: input.weight !== null,
      heightCm: input.height !== null,
      physiologicalSex: hasCategory(input.physiologicalSex),
      activityLevel: input.activityLevel !== null,
    };
    const fields = [
      'ageYears',
      'weightKg',
      'heightCm',
      'physiologicalSex',
      'activityLevel',
    ] as const;
    const missingFields = fields.filter((field) => !needed[field]);
    if (missingFields.length > 0) return { missingFields };
    return { status: 'rule-not-approved', explanationKey: 'rules.explain.energyNotApproved' };
  });
}

export function selectProteinRuleSet(input: RecommendationInput): RuleSet {
  if (input.trainingPattern === 'athlete') return PROTEIN_REFERENCE_ATHLETE;
  const isOlder = input.ageYears !== null && input.ageYears >= 65;
  return isOlder ? PROTEIN_REFERENCE_OLDER_ADULT : PROTEIN_REFERENCE_ADULT;
}

function proteinPerKg(ruleSet: RuleSet) {
  if (ruleSet === PROTEIN_REFERENCE_ATHLETE) return REFERENCE_VALUES.proteinAthleteRangeGPerKg;
  if (ruleSet === PROTEIN_REFERENCE_OLDER_ADULT) {
    return REFERENCE_VALUES.proteinOlderAdultTypicalRangeGPerKg;
  }
  return { low: REFERENCE_VALUES.proteinAdultGPerKg, high: REFERENCE_VALUES.proteinAdultGPerKg };
}

/** Converts the reference from grams per kilogram to grams a day. */
export function evaluateProtein(input: RecommendationInput, clock: Clock): RecommendationOutcome {
  const ruleSet = selectProteinRuleSet(input);
  return evaluate(ruleSet, input, clock, (inputSnapshot) => {
    const unit = 'g/day';
    if (!input.weight) {
      return {
        unit,
        missingFields: ['weightKg'],
        explanationKey: 'rules.explain.proteinNeedsWeight',
      };
    }
    const weightBasisKg = input.weight.valueKg;
    const { low, high } = proteinPerKg(ruleSet);
    return {
      status: 'rule-not-approved',
      unit,
      range: { low: roundTo(weightBasisKg * low, 1), high: roundTo(weightBasisKg * high, 1) },
      explanationKey: 'rules.explain.proteinReferenceOnly',
      inputSnapshot: { ...inputSnapshot, weightBasisKg },
    };
  });
}

export function evaluateWater(input: RecommendationInput, clock: Clock): RecommendationOutcome {
  return evaluate(WATER_REFERENCE_ADULT, input, clock, () => {
    if (!hasCategory(input.physiologicalSex)) {
      return {
        missingFields: ['physiologicalSex'],
        explanationKey: 'rules.explain.waterNeedsCategory',
      };
    }
    const { totalWaterFemaleMl, totalWaterMaleMl } = REFERENCE_VALUES;
    const ml = input.physiologicalSex === 'female' ? totalWaterFemaleMl : totalWaterMaleMl;
    return {
      status: 'rule-not-approved',
      range: { low: ml, high: ml },
      explanationKey: 'rules.explain.waterTotalOnly',
    };
  });
}

export function evaluateFiber(input: RecommendationInput, clock: Clock): RecommendationOutcome {
  return evaluate(FIBER_REFERENCE_ADULT, input, clock, () => ({
    status: 'rule-not-approved',
    range: { low: REFERENCE_VALUES.fiberAdultG, high: REFERENCE_VALUES.fiberAdultG },
    explanationKey: 'rules.explain.fiberReferenceOnly',
  }));
}

/** Evaluates all rules for one person. */
export function runRecommendations(
  input: RecommendationInput,
  { now, runId }: Clock & { runId: string },
): RecommendationRun {
  return {
    runId,
    ownerId: input.ownerId,
    computedAt: now.toISOString(),
    inputSnapshot: snapshotOf(input),
    outcomes: {
      energy: evaluateEnergy(input, { now }),
      protein: evaluateProtein(input, { now }),
      water: evaluateWater(input, { now }),
      fiber: evaluateFiber(input, { now }),
      carbs: null,
      fat: null,
    },
  };
}

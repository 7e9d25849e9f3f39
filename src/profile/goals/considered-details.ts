import { formatDate, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { formatWeight } from '@/weight/weight-unit';
import type { InputSnapshot } from '../guidance/recommendations';
import { formatHeight } from '../personal-details';

const { common, profile } = he;

type Detail = Exclude<keyof InputSnapshot, 'ruleTrack' | 'weightBasisKg'>;

export const DETAIL_NAMES: Record<Detail, string> = {
  ageYears: profile.age,
  physiologicalSex: profile.physiologicalSex,
  weightKg: profile.weight,
  weightMeasuredAt: profile.measuredAt,
  heightCm: profile.height,
  activityLevel: profile.activityLevel,
  trainingPattern: profile.trainingPattern,
  goal: profile.goal,
};

/** The words under which the profile asks for what it keeps. */
const WORDS = new Map<string, string>([
  ['female', profile.female],
  ['male', profile.male],
  ['preferNotToSay', profile.preferNotToSay],
  ['sedentary', profile.sedentary],
  ['low', profile.low],
  ['moderate', profile.moderate],
  ['high', profile.high],
  ['none', profile.trainingNone],
  ['gentle', profile.trainingGentle],
  ['regular', profile.trainingRegular],
  ['athlete', profile.trainingAthlete],
  ['maintain', profile.goalMaintain],
  ['habits', profile.goalHabits],
  ['strength', profile.goalStrength],
  ['weightChange', profile.goalWeightChange],
]);

/** What the rules took into account of this person, as people write it. */
export function consideredDetails(snapshot: InputSnapshot): [name: string, value: string][] {
  const { ageYears, weightKg, weightMeasuredAt, heightCm } = snapshot;
  const wordOf = (answer: string | null) => (answer && WORDS.get(answer)) ?? null;
  const details: Record<Detail, string | null> = {
    ageYears: ageYears === null ? null : formatNumber(ageYears),
    physiologicalSex: wordOf(snapshot.physiologicalSex),
    weightKg: weightKg === null ? null : formatWeight(weightKg),
    weightMeasuredAt: weightMeasuredAt && formatDate(weightMeasuredAt),
    heightCm: heightCm === null ? null : `${formatHeight(heightCm)} ${common.cm}`,
    activityLevel: wordOf(snapshot.activityLevel),
    trainingPattern: wordOf(snapshot.trainingPattern),
    goal: wordOf(snapshot.goal),
  };
  return (Object.keys(DETAIL_NAMES) as Detail[]).flatMap((detail) => {
    const value = details[detail];
    return value ? [[DETAIL_NAMES[detail], value] as [string, string]] : [];
  });
}

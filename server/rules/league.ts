import type { ProgressEntry } from '@/api/progress-schemas';
import { compareNames } from '@/i18n/name-order';
import { dateKeyOf } from '@/store/days';
import { averageScore, DEFAULT_SCORING_CONFIG } from '@/store/scoring';

/**
 * A day is missed only once its phone has told of it after it was over. Until then, what is still
 * open takes nobody out of the league.
 */
export function isDecided({
  date,
  timezone,
  state,
  deviceUpdatedAt,
}: Pick<ProgressEntry, 'date' | 'timezone' | 'state' | 'deviceUpdatedAt'>): boolean {
  return state !== 'pending' || date < dateKeyOf(new Date(deviceUpdatedAt), timezone);
}

type WeekStanding = {
  validDays: number;
  average: number | null;
  /** Only who has enough days, and enough of those they planned, is ranked. */
  eligible: boolean;
};

export function weekStanding(
  days: readonly Pick<ProgressEntry, 'state' | 'score'>[],
): WeekStanding {
  const { minValidDays, minCoverage } = DEFAULT_SCORING_CONFIG;
  const { average, scoredDays: validDays } = averageScore(days);
  const plannedDays = validDays + days.filter(({ state }) => state === 'pending').length;
  return {
    validDays,
    average,
    eligible: validDays >= minValidDays && validDays / plannedDays >= minCoverage,
  };
}

type Member = WeekStanding & { displayName: string | null };

const byName = (one: Member, other: Member) =>
  compareNames(one.displayName ?? '', other.displayName ?? '');

const byStanding = (one: Member, other: Member) =>
  (other.average ?? 0) - (one.average ?? 0) ||
  other.validDays - one.validDays ||
  byName(one, other);

/** Ranked members first; the others follow by name. */
export function rankMembers<Each extends Member>(
  members: readonly Each[],
): (Each & { rank: number | null })[] {
  const ranked = members.filter(({ eligible }) => eligible).sort(byStanding);
  const others = members.filter(({ eligible }) => !eligible).sort(byName);
  return [
    ...ranked.map((member, index) => ({ ...member, rank: index + 1 })),
    ...others.map((member) => ({ ...member, rank: null })),
  ];
}

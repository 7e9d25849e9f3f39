import { compareNames } from '@/i18n/name-order';
import { type DateKey, DEFAULT_TIMEZONE, endOfWeek, startOfWeek, weekCloseInstant } from './days';
import {
  averageScore,
  type DayScore,
  DEFAULT_SCORING_CONFIG,
  round2,
  type ScoringConfig,
} from './scoring';

export type WeekStanding = {
  userId: string;
  weekStart: DateKey;
  weekEnd: DateKey;
  validDays: number;
  plannedDays: number;
  pendingDays: number;
  restDays: number;
  coverage: number;
  average: number | null;
  eligible: boolean;
  ineligibleReason?: 'no-planned-days' | 'not-enough-valid-days' | 'coverage-below-threshold';
  /** Final once the week is closed. */
  status: 'provisional' | 'final';
  rulesetVersion: string;
};

export type StandingRevision = {
  version: number;
  computedAt: string;
  reason: 'initial' | 'provisional-update' | 'late-data-correction';
  standing: WeekStanding;
  changeSummary?: {
    previousAverage: number | null;
    previousValidDays: number;
    previousEligible: boolean;
  };
};

export type LeagueEntry = {
  userId: string;
  /** Null if the member hides it. */
  displayName: string | null;
  avatarUrl?: string | null;
  history: readonly StandingRevision[];
};

export type LeagueRow = {
  userId: string;
  displayName: string | null;
  avatarUrl: string | null;
  standing: WeekStanding;
  /** Null for a member who is not ranked. */
  rank: number | null;
  corrected: boolean;
};

type StandingInput = {
  userId: string;
  /** One week's scores, in the order of the days. */
  days: readonly Pick<DayScore, 'date' | 'state' | 'score'>[];
  now: Date;
  timeZone?: string;
  weekStartsOn?: number;
  graceHours?: number;
  config?: ScoringConfig;
};

export function computeWeekStanding({
  userId,
  days,
  now,
  timeZone = DEFAULT_TIMEZONE,
  weekStartsOn = 0,
  graceHours = 48,
  config = DEFAULT_SCORING_CONFIG,
}: StandingInput): WeekStanding {
  const [first] = days;
  if (!first) throw new RangeError('לא ניתן לחשב דירוג שבועי בלי ימים');

  const daysOf = (wanted: DayScore['state']) => days.filter(({ state }) => state === wanted).length;
  const { average, scoredDays: validDays } = averageScore(days);
  const pendingDays = daysOf('pending');
  const plannedDays = validDays + pendingDays;
  const coverage = plannedDays > 0 ? validDays / plannedDays : 0;
  const closesAt = weekCloseInstant(first.date, timeZone, weekStartsOn, graceHours);

  let ineligibleReason: WeekStanding['ineligibleReason'];
  if (plannedDays === 0) ineligibleReason = 'no-planned-days';
  else if (validDays < config.minValidDays) ineligibleReason = 'not-enough-valid-days';
  else if (coverage < config.minCoverage) ineligibleReason = 'coverage-below-threshold';

  return {
    userId,
    weekStart: startOfWeek(first.date, weekStartsOn),
    weekEnd: endOfWeek(first.date, weekStartsOn),
    validDays,
    plannedDays,
    pendingDays,
    restDays: daysOf('rest'),
    coverage: round2(coverage),
    average: average === null ? null : round2(average),
    eligible: !ineligibleReason,
    ...(ineligibleReason && { ineligibleReason }),
    status: now < closesAt ? 'provisional' : 'final',
    rulesetVersion: config.version,
  };
}

const COMPARED = [
  'average',
  'validDays',
  'pendingDays',
  'coverage',
  'eligible',
  'status',
] as const satisfies readonly (keyof WeekStanding)[];

export function currentRevision(
  history: readonly StandingRevision[],
): StandingRevision | undefined {
  return history.at(-1);
}

export function isCorrected(history: readonly StandingRevision[]): boolean {
  return history.some(({ reason }) => reason === 'late-data-correction');
}

/** Returns the history unchanged if none of the compared fields differ. */
export function appendStandingRevision(
  history: readonly StandingRevision[],
  standing: WeekStanding,
  now: Date,
): readonly StandingRevision[] {
  const last = currentRevision(history);
  if (last && COMPARED.every((field) => last.standing[field] === standing[field])) return history;
  const first = { version: 1, computedAt: now.toISOString(), reason: 'initial', standing } as const;
  if (!last) return [first];
  return [
    ...history,
    {
      ...first,
      version: last.version + 1,
      reason: last.standing.status === 'final' ? 'late-data-correction' : 'provisional-update',
      changeSummary: {
        previousAverage: last.standing.average,
        previousValidDays: last.standing.validDays,
        previousEligible: last.standing.eligible,
      },
    },
  ];
}

const byName = (a: LeagueRow, b: LeagueRow) =>
  compareNames(a.displayName ?? '', b.displayName ?? '');

function byStanding(a: LeagueRow, b: LeagueRow): number {
  const lead = (b.standing.average ?? 0) - (a.standing.average ?? 0);
  if (Math.abs(lead) > 0.001) return lead;
  return b.standing.validDays - a.standing.validDays || byName(a, b);
}

/** Ranked members first; the others follow by name. */
export function buildLeagueTable(entries: readonly LeagueEntry[]): LeagueRow[] {
  const rows = entries.flatMap(({ userId, displayName, avatarUrl = null, history }) => {
    const standing = currentRevision(history)?.standing;
    if (!standing) return [];
    return {
      userId,
      displayName,
      avatarUrl,
      standing,
      rank: null,
      corrected: isCorrected(history),
    };
  });
  const isRanked = ({ standing }: LeagueRow) => standing.eligible && standing.average !== null;
  const ranked = rows.filter(isRanked).sort(byStanding);
  const others = rows.filter((row) => !isRanked(row)).sort(byName);
  return [...ranked.map((row, index) => ({ ...row, rank: index + 1 })), ...others];
}

import { getWeekScores } from './day-scores';
import { addDays, type DateKey, dateKeyOf, startOfWeek } from './days';
import { DEMO_MEMBERS, type DemoMember } from './demo';
import { getProfile } from './profile';
import { type DayScore, DEFAULT_SCORING_CONFIG } from './scoring';
import {
  appendStandingRevision,
  buildLeagueTable,
  computeWeekStanding,
  type LeagueEntry,
  type LeagueRow,
} from './standings';
import type { Store } from './types';

type LeagueInput = {
  ownerId: string;
  anyDay: DateKey;
  stepsTarget: number;
  workoutId: string | null;
  timeZone: string;
  now: Date;
};

function sampleDay(member: DemoMember, date: DateKey, weekday: number): DayScore {
  const day = { date, components: [], planVersionId: 'demo' };
  const score = member.weekScores[weekday] ?? null;
  if (member.restDays.includes(weekday)) {
    return {
      ...day,
      state: 'rest',
      score: null,
      weightApplied: 0,
      weightedSum: 0,
      reasonKey: 'score.reason.restDay',
      persistenceDay: true,
    };
  }
  if (score === null) {
    return {
      ...day,
      state: 'pending',
      score,
      weightApplied: 100,
      weightedSum: 0,
      reasonKey: 'score.note.movementPending',
      persistenceDay: false,
    };
  }
  return {
    ...day,
    state: 'scored',
    score,
    weightApplied: 100,
    weightedSum: score,
    reasonKey: 'score.reason.scored',
    persistenceDay: score >= DEFAULT_SCORING_CONFIG.persistenceThreshold,
  };
}

/**
 * The league table of the owner's week and the demo group's sample members. Not used by a screen yet.
 */
export async function getLeague(
  store: Store,
  { ownerId, anyDay, ...options }: LeagueInput,
): Promise<{ rows: LeagueRow[]; myRow: LeagueRow | undefined }> {
  const { now, timeZone } = options;
  const entry = (
    userId: string,
    displayName: string,
    avatarUrl: string | null,
    days: readonly DayScore[],
  ): LeagueEntry => {
    const standing = computeWeekStanding({ userId, days, now, timeZone });
    return { userId, displayName, avatarUrl, history: appendStandingRevision([], standing, now) };
  };

  const profile = await getProfile(store, ownerId);
  const ownDays = await getWeekScores(store, ownerId, anyDay, { ...options, profile });
  const own =
    ownDays.length > 0
      ? [entry(ownerId, profile?.displayName || 'אני', profile?.avatarUri ?? null, ownDays)]
      : [];

  const weekStart = startOfWeek(anyDay);
  const today = dateKeyOf(now, timeZone);
  const others = DEMO_MEMBERS.filter(({ userId }) => userId !== ownerId).map((member) => {
    const days = member.weekScores
      .map((_, weekday) => sampleDay(member, addDays(weekStart, weekday), weekday))
      .filter(({ date }) => date <= today);
    return entry(member.userId, member.displayName, null, days);
  });

  const rows = buildLeagueTable([...own, ...others]);
  return { rows, myRow: rows.find(({ userId }) => userId === ownerId) };
}

export function groupGoalProgress({ target, achieved }: { target: number; achieved: number }) {
  const ratio = target > 0 ? Math.min(1, achieved / target) : 0;
  return {
    ratio,
    percent: Math.round(ratio * 100),
    remaining: Math.max(0, target - achieved),
  };
}

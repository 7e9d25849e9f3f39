import { answer, type Env, Refusal, type Server } from '@server/http';
import { jpegAddress, shownProfile } from '@server/records/display-profiles';
import { listMemberships, requireMembership } from '@server/records/memberships';
import { readDays } from '@server/records/progress';
import { Hono } from 'hono';
import { groupGoalRecord, leaderboard } from '@/api/group-schemas';
import type { ProgressEntry } from '@/api/progress-schemas';
import { type DateKey, dateKeyOf, diffDays, endOfWeek, isDateKey, startOfWeek } from '@/store/days';
import { leagueWeekAnchor } from '@/store/league';
import type { DayScore } from '@/store/scoring';
import { appendStandingRevision, buildLeagueTable, computeWeekStanding } from '@/store/standings';

const WORKOUTS_PER_MEMBER = 3;
const YEAR_DAYS = 366;

/** The phone has scored the day already; only the outcome was sent. */
function scoreOf({ date, state, score, streakDay }: ProgressEntry): DayScore {
  return {
    date,
    state,
    score,
    components: [],
    weightApplied: state === 'scored' ? 100 : 0,
    weightedSum: score ?? 0,
    reasonKey: '',
    planVersionId: '',
    persistenceDay: streakDay,
  };
}

/** Keeps a member in the table, without a rank, whose phone has sent nothing of the week. */
function unknownDay(date: DateKey): DayScore {
  return {
    date,
    state: 'no-plan',
    score: null,
    components: [],
    weightApplied: 0,
    weightedSum: 0,
    reasonKey: '',
    planVersionId: '',
    persistenceDay: false,
  };
}

export function leagueRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/groups/:groupId/leaderboard', (context) => {
    const groupId = context.req.param('groupId');
    const viewer = context.var.account.id;
    requireMembership(server, groupId, viewer);
    const now = server.now();
    const today = dateKeyOf(now);
    const anchor = leagueWeekAnchor(today);
    const week = { weekStart: startOfWeek(anchor), weekEnd: endOfWeek(anchor) };

    const entries = listMemberships(server, groupId).map(({ account_id: userId }) => {
      const sent = readDays(server, userId, week.weekStart, week.weekEnd)
        // A day that is not over is not missed yet.
        .filter(({ date, state }) => date < today || (date === today && state !== 'pending'))
        .map(scoreOf);
      const days = sent.length > 0 ? sent : [unknownDay(week.weekStart)];
      const profile = shownProfile(server, userId, viewer);
      const standing = computeWeekStanding({ userId, days, now });
      return {
        userId,
        displayName: profile.display_name ?? '',
        avatarUrl: profile.thumbnail && jpegAddress(profile.thumbnail),
        history: appendStandingRevision([], standing, now),
      };
    });
    const rows = buildLeagueTable(entries);

    return answer(context, leaderboard, {
      ...week,
      status: rows[0]?.standing.status ?? 'provisional',
      rows: rows.map(({ standing, displayName, ...row }) => ({
        ...row,
        displayName: displayName || null,
        average: standing.average,
        validDays: standing.validDays,
        eligible: standing.eligible,
      })),
    });
  });

  routes.get('/groups/:groupId/goal', (context) => {
    const groupId = context.req.param('groupId');
    requireMembership(server, groupId, context.var.account.id);
    const asked = context.req.query();
    const today = dateKeyOf(server.now());
    const weekStart = isDateKey(asked.from) ? asked.from : startOfWeek(today);
    const weekEnd = isDateKey(asked.to) ? asked.to : endOfWeek(today);
    if (diffDays(weekStart, weekEnd) > YEAR_DAYS) throw new Refusal(400, 'range_too_long');
    const workouts = listMemberships(server, groupId).map(({ account_id }) =>
      readDays(server, account_id, weekStart, weekEnd).reduce(
        (sum, { workoutsCompleted }) => sum + (workoutsCompleted ?? 0),
        0,
      ),
    );
    return answer(context, groupGoalRecord, {
      unitKey: 'workouts',
      target: workouts.length * WORKOUTS_PER_MEMBER,
      achieved: workouts.reduce((sum, count) => sum + count, 0),
      activeMembers: workouts.filter((count) => count > 0).length,
      memberCount: workouts.length,
      weekStart,
      weekEnd,
    });
  });

  return routes;
}

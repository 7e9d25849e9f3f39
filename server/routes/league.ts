/*
 * Computes a group's weekly league table and its shared workout goal from the days that members
 * have uploaded. Nothing is stored: each call reads the memberships, then the days of each member,
 * and works out the result anew. The table covers the week of leagueWeekAnchor, while the goal
 * takes its range from the query or else the current week.
 */
import { jpegAddress, visibleProfile } from '@server/database/display-profiles';
import { listMemberships, requireMembership } from '@server/database/memberships';
import { readDays } from '@server/database/progress';
import { type Env, HttpError, respond, type Server } from '@server/http';
import { isDecided } from '@server/rules/league';
import { Hono } from 'hono';
import { groupGoalRecord, leaderboard } from '@/api/group-schemas';
import { leagueWeekAnchor } from '@/groups/league/league-week';
import {
  dateKeyOf,
  diffDays,
  endOfWeek,
  isDateKey,
  startOfWeek,
  weekCloseInstant,
} from '@/store/days';
import { appendStandingRevision, buildLeagueTable, computeWeekStanding } from '@/store/standings';

const WORKOUTS_PER_MEMBER = 3;
const YEAR_DAYS = 366;

export function leagueRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/groups/:groupId/leaderboard', (context) => {
    const groupId = context.req.param('groupId');
    const viewer = context.var.account.id;
    requireMembership(server, groupId, viewer);
    // Taken once, so that the week, all standings and the status refer to the same instant.
    const now = server.now();
    const anchor = leagueWeekAnchor(dateKeyOf(now));
    const week = { weekStart: startOfWeek(anchor), weekEnd: endOfWeek(anchor) };
    // Lists members without any uploaded day, too.
    const emptyDay = { date: week.weekStart, state: 'no-plan', score: null } as const;

    const members = listMemberships(server, groupId).map(({ account_id: userId }) => {
      // Days that are not decided yet stay out of the standing.
      const days = readDays(server, userId, week.weekStart, week.weekEnd).filter(isDecided);
      // The placeholder day has no score and comes first, ahead of the real days.
      const standing = computeWeekStanding({ userId, days: [emptyDay, ...days], now });
      const profile = visibleProfile(server, userId, viewer);
      return {
        userId,
        displayName: profile.display_name,
        avatarUrl: profile.thumbnail && jpegAddress(profile.thumbnail),
        history: appendStandingRevision([], standing, now),
      };
    });
    // The table stays provisional until the instant the week closes, and is final from that
    // instant on.
    return respond(context, leaderboard, {
      ...week,
      status: now < weekCloseInstant(anchor) ? 'provisional' : 'final',
      rows: buildLeagueTable(members).map(({ standing, ...row }) => {
        // Only these three values of the standing go out with the row.
        const { average, validDays, eligible } = standing;
        return { ...row, average, validDays, eligible };
      }),
    });
  });

  routes.get('/groups/:groupId/goal', (context) => {
    const groupId = context.req.param('groupId');
    requireMembership(server, groupId, context.var.account.id);
    const today = dateKeyOf(server.now());
    const { from, to } = context.req.query();
    // Each bound falls back by itself: with a valid from and no to, the range runs from that date
    // to the end of the current week.
    const weekStart = isDateKey(from) ? from : startOfWeek(today);
    const weekEnd = isDateKey(to) ? to : endOfWeek(today);
    // The cap limits how many days are read for every member.
    if (diffDays(weekStart, weekEnd) > YEAR_DAYS) throw new HttpError(400, 'range_too_long');
    // One sum per member, with 0 for a member without days, so the length of this list is also the
    // member count. A missing workoutsCompleted counts as 0.
    const workouts = listMemberships(server, groupId).map(({ account_id }) =>
      readDays(server, account_id, weekStart, weekEnd).reduce(
        (sum, { workoutsCompleted }) => sum + (workoutsCompleted ?? 0),
        0,
      ),
    );
    // For four members with 2, 0, 5 and 1 workouts the target is 4 × 3 = 12, achieved is 8 and
    // activeMembers is 3. The target stays at three per member whatever the length of the range.
    return respond(context, groupGoalRecord, {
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

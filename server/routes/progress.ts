/*
 * Takes in batches of daily progress and gives back a range of days with their totals. Uploading
 * reports for each day whether it was written or skipped and why. Totals are not stored but worked
 * out from the days read for each request, so they cover the chosen range only.
 */
import { readDays, saveDay } from '@server/database/progress';
import { type Env, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import {
  myProgress,
  type ProgressEntry,
  progressBatch,
  progressPostResult,
} from '@/api/progress-schemas';
import { addDays, dateKeyOf, isDateKey } from '@/store/days';

function totalsOf(days: readonly ProgressEntry[]) {
  // Days without a score are left out, but a score of 0 counts: 80, null and 0 give a total of 80,
  // two counted days and an average of 40.
  const scores = days.flatMap(({ score }) => (score === null ? [] : [score]));
  const totalScore = scores.reduce((sum, score) => sum + score, 0);
  let streak = 0;
  let bestStreak = 0;
  // Needs the days in order of date. With streakDay true, true, false, true the best streak is 2
  // and the current one, which ends at the last day, is 1.
  for (const { streakDay } of days) {
    streak = streakDay ? streak + 1 : 0;
    bestStreak = Math.max(bestStreak, streak);
  }
  return {
    totalScore,
    countedDays: scores.length,
    activeDays: days.filter(({ steps, workoutsCompleted }) => steps || workoutsCompleted).length,
    pendingDays: days.filter(({ state }) => state === 'pending').length,
    averageScore: scores.length > 0 ? totalScore / scores.length : null,
    streak,
    bestStreak,
  };
}

export function progressRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.post('/progress', async (context) => {
    const { days } = await readBody(context, z.object({ days: progressBatch }));
    const { account, sessionId } = context.var;
    // The batch is one transaction, yet a refused day does not undo the others, because saveDay
    // returns its reason as a value. An empty reason means the day was written.
    const results = server.data.transaction(() =>
      days.map((day) => {
        const reason = saveDay(server, { accountId: account.id, sessionId }, day);
        return { date: day.date, status: reason ? 'skipped' : 'written', reason };
      }),
    );
    const written = results.filter(({ status }) => status === 'written').length;
    return respond(context, progressPostResult, {
      received: days.length,
      written,
      skipped: days.length - written,
      results,
    });
  });

  routes.get('/me/progress', (context) => {
    const range = context.req.query();
    const to = isDateKey(range.to) ? range.to : dateKeyOf(server.now());
    // Counts back from to, not from today: 29 days back makes 30 dates with both ends, such as the
    // 1st to the 30th.
    const from = isDateKey(range.from) ? range.from : addDays(to, -29);
    const days = readDays(server, context.var.account.id, from, to);
    return respond(context, myProgress, { from, to, days, summary: totalsOf(days) });
  });

  return routes;
}

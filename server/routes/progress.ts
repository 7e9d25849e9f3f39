import { saveDay } from '@server/database/progress';
import { answer, type Env, readBody, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import { progressBatch, progressPostResult } from '@/api/progress-schemas';

export function progressRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.post('/progress', async (context) => {
    const { days } = await readBody(context, z.object({ days: progressBatch }));
    const { account, sessionId } = context.var;
    const results = server.data.transaction(() =>
      days.map((day) => {
        const reason = saveDay(server, { accountId: account.id, sessionId }, day);
        return { date: day.date, status: reason ? 'skipped' : 'written', reason };
      }),
    );
    const written = results.filter(({ status }) => status === 'written').length;
    return answer(context, progressPostResult, {
      received: days.length,
      written,
      skipped: days.length - written,
      results,
    });
  });

  return routes;
}

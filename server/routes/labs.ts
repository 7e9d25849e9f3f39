import { LAB_REPORT } from '@server/fixtures/lab-report';
import { consentGiven, ownerStated } from '@server/guard';
import { answer, type Env, readBody, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import { LAB_CONSENT, labAiStatus, labExtraction, labExtractionRequest } from '@/api/lab-schemas';
import { addDays, dateKeyOf } from '@/store/days';

const documentBody = labExtractionRequest.extend({
  documentRef: z.string().regex(/^data:(application\/pdf|image\/(jpeg|png|webp));base64,/),
});

export function labRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/ai/lab-status', (context) =>
    answer(context, labAiStatus, { available: true, provider: 'gemini' }),
  );

  const consent = consentGiven(LAB_CONSENT.header, LAB_CONSENT.version);
  routes.post('/ai/lab-extract', ownerStated, consent, async (context) => {
    await readBody(context, documentBody);
    const sampledAt = addDays(dateKeyOf(server.now()), -9);
    // Every document reads as the same report.
    return answer(context, labExtraction, { sampledAt, results: LAB_REPORT });
  });

  return routes;
}

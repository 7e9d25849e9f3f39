/*
 * Answers lab report uploads with a fixed set of results. The request still passes the owner
 * check, the consent check and the body schema first, so a client meets the same refusals on its
 * way to the answer.
 */
import { LAB_REPORT } from '@server/fixtures/lab-report';
import { requireConsent, requireOwner } from '@server/guard';
import { type Env, readBody, respond, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import { LAB_CONSENT, labAiStatus, labExtraction, labExtractionRequest } from '@/api/lab-schemas';
import { addDays, dateKeyOf } from '@/store/days';

/**
 * Narrows documentRef to a base64 data address of a PDF, JPEG, PNG or WebP; the pattern looks at
 * the prefix alone.
 */
const documentBody = labExtractionRequest.extend({
  documentRef: z.string().regex(/^data:(application\/pdf|image\/(jpeg|png|webp));base64,/),
});

export function labRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/ai/lab-status', (context) =>
    respond(context, labAiStatus, { available: true, provider: 'gemini' }),
  );

  const consent = requireConsent(LAB_CONSENT.header, LAB_CONSENT.version);
  routes.post('/ai/lab-extract', requireOwner, consent, async (context) => {
    // Read only to refuse an invalid body; the parsed value is not used.
    await readBody(context, documentBody);
    // Nine days before today: on the 20th the sample dates from the 11th.
    const sampledAt = addDays(dateKeyOf(server.now()), -9);
    // Every document has the same result.
    return respond(context, labExtraction, { sampledAt, results: LAB_REPORT });
  });

  return routes;
}

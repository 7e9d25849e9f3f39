import { consentGiven, ownerStated } from '@server/guard';
import { answer, type Env, readBody, type Server } from '@server/http';
import { Hono } from 'hono';
import { z } from 'zod';
import {
  LAB_CONSENT,
  type LabExtraction,
  labAiStatus,
  labExtraction,
  labExtractionRequest,
} from '@/api/lab-schemas';
import { addDays, dateKeyOf } from '@/store/days';

const documentBody = labExtractionRequest.extend({
  documentRef: z.string().regex(/^data:(application\/pdf|image\/(jpeg|png|webp));base64,/),
});

/** Every document reads as this report. */
const report: LabExtraction['results'] = [
  { analyteId: 'glucose', value: '96', unit: 'mg/dL' },
  { analyteId: 'hba1c', value: '5.5', unit: '%' },
  { analyteId: 'cholesterolTotal', value: '188', unit: 'mg/dL' },
  { analyteId: 'hdl', value: '54', unit: 'mg/dL' },
  { analyteId: 'ferritin', value: '48', unit: 'ng/mL' },
  { analyteId: 'vitaminD25oh', value: '27.4', unit: 'ng/mL' },
];

export function labRoutes(server: Server) {
  const routes = new Hono<Env>();

  routes.get('/ai/lab-status', (context) =>
    answer(context, labAiStatus, { available: true, provider: 'gemini' }),
  );

  const consent = consentGiven(LAB_CONSENT.header, LAB_CONSENT.version);
  routes.post('/ai/lab-extract', ownerStated, consent, async (context) => {
    await readBody(context, documentBody);
    const sampledAt = addDays(dateKeyOf(server.now()), -9);
    return answer(context, labExtraction, { sampledAt, results: report });
  });

  return routes;
}

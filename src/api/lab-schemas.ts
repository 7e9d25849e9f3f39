import { z } from 'zod';
import { ANALYTE_IDS } from '@/store/analytes';
import { dateKeyOf } from '@/store/days';
import { isSampleDay } from '@/store/lab-values';

export const labExtractionRequest = z.strictObject({ documentRef: z.string(), locale: z.string() });
export type LabDocument = z.output<typeof labExtractionRequest>;

export const LAB_CONSENT = { header: 'X-Ovra-Lab-Consent', version: 'gemini-lab-document-v1' };

export const labAiStatus = z.strictObject({
  available: z.boolean(),
  provider: z.literal('gemini'),
});

/** Where each day begins first. */
const EARLIEST_TIME_ZONE = 'Pacific/Kiritimati';

/** An impossible date becomes null, and the user is asked for it. The results stay valid. */
const sampleDay = z
  .string()
  .refine((text) => isSampleDay(text, dateKeyOf(new Date(), EARLIEST_TIME_ZONE)))
  .nullable()
  .catch(null);

export const labExtraction = z.strictObject({
  sampledAt: sampleDay,
  results: z
    .array(
      z.strictObject({
        analyteId: z.enum(ANALYTE_IDS),
        value: z.string().min(1).max(24),
        unit: z.string().min(1).max(32),
      }),
    )
    .max(30),
});
export type LabExtraction = z.output<typeof labExtraction>;

import { z } from 'zod';
import { ANALYTE_IDS } from '@/store/analytes';

export const labExtractionRequest = z.strictObject({ documentRef: z.string(), locale: z.string() });
/** The only fields of an extraction request. Not used yet. */
export const LAB_AI_REQUEST_FIELDS = labExtractionRequest.keyof().options;
export type LabDocument = z.output<typeof labExtractionRequest>;

export const LAB_CONSENT = { header: 'X-Ovra-Lab-Consent', version: 'gemini-lab-document-v1' };

export const labAiStatus = z.strictObject({
  available: z.boolean(),
  provider: z.literal('gemini'),
});

export const labExtraction = z.strictObject({
  /** As read from the document. Checked when the report is saved. */
  sampledAt: z.string().nullable(),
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

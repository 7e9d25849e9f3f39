import { z } from 'zod';
import type { LabExtraction } from '@/api/lab-schemas';
import { files } from '@/platform/files';
import { ANALYTE_IDS, ANALYTES, type AnalyteId } from '@/store/analytes';
import { labDraftKey } from '@/store/keys';
import { newId } from '@/store/new-id';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import type { LabAttachment, LabEntry } from './lab-report';

const labDraft = z.object({
  documentId: z.string(),
  attachment: z
    .object({
      uri: z.string(),
      name: z.string(),
      mimeType: z.string().nullable(),
      sizeBytes: z.number().nullable(),
    })
    .nullable(),
  sampledAt: z.string(),
  labName: z.string(),
  entries: z.array(
    z.object({
      id: z.string(),
      analyteId: z.enum(ANALYTE_IDS),
      value: z.string(),
      unit: z.string(),
    }),
  ),
  /** When the person agreed to send this attachment to be read. */
  consentAt: z.string().nullable(),
  /** What was read from this attachment; null until then. */
  reading: z.object({ entryIds: z.array(z.string()), sampledAt: z.string().nullable() }).nullable(),
});

/** A report on its way into the record. */
export type LabDraft = z.output<typeof labDraft>;

export const labDraftOf = ownerRecord(labDraftKey, labDraft);

export const newLabDraft = (): LabDraft => ({
  documentId: newId('labdoc'),
  attachment: null,
  sampledAt: '',
  labName: '',
  entries: [],
  consentAt: null,
  reading: null,
});

const isUntouched = ({ attachment, sampledAt, labName, entries }: LabDraft) =>
  !attachment && !sampledAt && !labName && entries.length === 0;

/** What was left in the middle, or a new one. The phone may have cleared the chosen file. */
export async function readLabDraft(store: Store, ownerId: string): Promise<LabDraft> {
  const draft = await readRecord(store, labDraftOf(ownerId));
  if (!draft) return newLabDraft();
  const { attachment } = draft;
  if (!attachment || (await files.size(attachment.uri)) !== null) return draft;
  return { ...draft, attachment: null, consentAt: null, reading: null };
}

export async function keepLabDraft(store: Store, ownerId: string, draft: LabDraft) {
  await changeRecord(store, labDraftOf(ownerId), () => (isUntouched(draft) ? null : draft));
}

/**
 * Another file, or none: what was read from the one before goes with it, and so does the consent.
 */
export function withAttachment(draft: LabDraft, attachment: LabAttachment | null): LabDraft {
  const { entryIds = [], sampledAt = null } = draft.reading ?? {};
  return {
    ...draft,
    attachment,
    sampledAt: draft.sampledAt === sampledAt ? '' : draft.sampledAt,
    entries: draft.entries.filter(({ id }) => !entryIds.includes(id)),
    consentAt: null,
    reading: null,
  };
}

/** Adds what was read to what the person wrote, which stays as it is. */
export function withReading(draft: LabDraft, { sampledAt, results }: LabExtraction): LabDraft {
  const read = results
    .filter(
      ({ analyteId, value, unit }) =>
        !draft.entries.some(
          (entry) => entry.analyteId === analyteId && entry.value === value && entry.unit === unit,
        ),
    )
    .map((result): LabEntry => ({ id: newId('lab'), ...result }));
  return {
    ...draft,
    sampledAt: draft.sampledAt || (sampledAt ?? ''),
    entries: [...draft.entries, ...read],
    reading: { entryIds: read.map(({ id }) => id), sampledAt },
  };
}

export function withAnalyte(draft: LabDraft, analyteId: AnalyteId): LabDraft {
  const unit = ANALYTES[analyteId].canonicalUnit;
  return {
    ...draft,
    entries: [...draft.entries, { id: newId('lab'), analyteId, value: '', unit }],
  };
}

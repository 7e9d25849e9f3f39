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
  /** When the user agreed to send this attachment to the AI service. */
  consentAt: z.string().nullable(),
  /** What was extracted from this attachment; null if it was not read yet. */
  reading: z.object({ entryIds: z.array(z.string()), sampledAt: z.string().nullable() }).nullable(),
});

/** The unsaved contents of the upload form. */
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

/**
 * Restores the unfinished draft, without its file if the system has deleted that, or starts a new
 * one.
 */
export async function readLabDraft(store: Store, ownerId: string): Promise<LabDraft> {
  const draft = await readRecord(store, labDraftOf(ownerId));
  if (!draft) return newLabDraft();
  const { attachment } = draft;
  if (!attachment || (await files.size(attachment.uri)) !== null) return draft;
  return { ...draft, attachment: null, consentAt: null, reading: null };
}

export async function saveLabDraft(store: Store, ownerId: string, draft: LabDraft) {
  await changeRecord(store, labDraftOf(ownerId), () => (isUntouched(draft) ? null : draft));
}

/** Replaces or removes the file, together with its extracted values and the consent. */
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

/** Adds the extracted values. Typed ones stay unchanged. */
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

/** Adds an empty entry for an analyte. */
export function withAnalyte(draft: LabDraft, analyteId: AnalyteId): LabDraft {
  const unit = ANALYTES[analyteId].canonicalUnit;
  return {
    ...draft,
    entries: [...draft.entries, { id: newId('lab'), analyteId, value: '', unit }],
  };
}

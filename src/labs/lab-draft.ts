import type { LabExtraction } from '@/api/lab-schemas';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import { splitSign } from '@/store/lab-values';
import { newId } from '@/store/new-id';
import type { LabAttachment, LabEntry } from './lab-report';

/** The contents of the upload form. Nothing of it is stored before it is saved. */
export type LabDraft = {
  documentId: string;
  attachment: LabAttachment | null;
  sampledAt: string;
  labName: string;
  entries: readonly LabEntry[];
  /** When the user agreed to send this attachment to the AI service. */
  consentAt: string | null;
  /** What was extracted from this attachment; null if it was not read yet. */
  reading: { entryIds: readonly string[]; sampledAt: string | null } | null;
};

export const newLabDraft = (): LabDraft => ({
  documentId: newId('labdoc'),
  attachment: null,
  sampledAt: '',
  labName: '',
  entries: [],
  consentAt: null,
  reading: null,
});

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

/** Replaces the number of a value. The sign stays, unless another one was typed. */
export function withNumber(value: string, typed: string): string {
  const { sign, value: number } = splitSign(typed);
  return `${sign ?? splitSign(value).sign ?? ''}${number}`;
}

const NEXT_SIGN = { '': '<', '<': '>', '>': '' } as const;

/** Gives a value "<", then ">", then none again. */
export function withNextSign(value: string): string {
  const { sign, value: number } = splitSign(value);
  return `${NEXT_SIGN[sign ?? '']}${number}`;
}

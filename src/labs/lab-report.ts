import type { ChosenDocument } from '@/platform/documents/types';
import { ANALYTES, type AnalyteId } from '@/store/analytes';
import type { DateKey } from '@/store/days';
import {
  isAmbiguousNumber,
  isSampleDay,
  type LabDraftValue,
  type LabReportSource,
  parseDecimal,
  splitSign,
} from '@/store/lab-values';

export type LabAttachment = ChosenDocument;

export const MAX_LAB_ATTACHMENT_BYTES = 20 * 1024 * 1024;

const KINDS = [
  { mimeType: 'application/pdf', extension: 'pdf', endings: ['pdf'] },
  { mimeType: 'image/jpeg', extension: 'jpg', endings: ['jpg', 'jpeg'] },
  { mimeType: 'image/png', extension: 'png', endings: ['png'] },
  { mimeType: 'image/webp', extension: 'webp', endings: ['webp'] },
] as const;

export const LAB_ATTACHMENT_TYPES = KINDS.map(({ mimeType }) => mimeType);

type LabAttachmentCheck =
  | { ok: true; mimeType: string; extension: string }
  | { ok: false; reason: 'empty' | 'size' | 'type' };

/**
 * Checks whether a file can be attached. The extension is used only if the MIME type is unknown.
 */
export function supportedLabAttachment({
  name,
  mimeType,
  sizeBytes,
}: Omit<LabAttachment, 'uri'>): LabAttachmentCheck {
  if (sizeBytes === 0) return { ok: false, reason: 'empty' };
  if ((sizeBytes ?? 0) > MAX_LAB_ATTACHMENT_BYTES) return { ok: false, reason: 'size' };
  const type = mimeType?.toLowerCase() ?? '';
  const ending = name.toLowerCase().split('.').at(-1);
  const kind =
    type === '' || type === 'application/octet-stream'
      ? KINDS.find(({ endings }) => endings.some((known) => known === ending))
      : KINDS.find((known) => known.mimeType === type);
  if (!kind) return { ok: false, reason: 'type' };
  return { ok: true, mimeType: kind.mimeType, extension: kind.extension };
}

export const isPicture = (mimeType: string | null) => mimeType?.startsWith('image/') ?? false;

/** The attachment's address if it is a picture; null for a PDF. */
export function pictureOf(attachment: LabAttachment | null): string | null {
  if (!attachment) return null;
  const kind = supportedLabAttachment(attachment);
  return kind.ok && isPicture(kind.mimeType) ? attachment.uri : null;
}

/** Parses the typed sample date; null if it is invalid. */
function validatedLabDate(text: string, today: DateKey): DateKey | null {
  const day = text.trim();
  return isSampleDay(day, today) ? day : null;
}

/** A value as typed, or as extracted from the document. */
export type LabEntry = { id: string; analyteId: AnalyteId; value: string; unit: string };

type LabDraftResult = LabDraftValue & { analyteId: AnalyteId; rawName: string };

export type LabReportDraft = LabReportSource & {
  uploadedAt: string;
  results: LabDraftResult[];
};

type ManualReport = {
  documentId: string;
  ownerId: string;
  uploadedAt: string;
  sampledAt: string;
  labName: string;
  entries: readonly LabEntry[];
};

export type ReportRefusal =
  | { ok: false; reason: 'date' }
  | { ok: false; reason: 'value' | 'unit'; rawName: string }
  | { ok: false; reason: 'ambiguous'; value: string };

type ManualReportCheck = { ok: true; report: LabReportDraft } | ReportRefusal;

/** Validates the form. The date is optional without values, but has to be valid if typed. */
export function buildManualLabReport(
  { documentId, ownerId, uploadedAt, entries, ...typed }: ManualReport,
  today: DateKey,
): ManualReportCheck {
  const sampledAt = validatedLabDate(typed.sampledAt, today);
  const needsDate = entries.length > 0 || typed.sampledAt.trim() !== '';
  if (needsDate && !sampledAt) return { ok: false, reason: 'date' };

  const results: LabDraftResult[] = [];
  for (const entry of entries) {
    const { id, analyteId } = entry;
    const rawName = ANALYTES[analyteId].nameHe;
    const { sign, value: rawValue } = splitSign(entry.value);
    const rawUnit = entry.unit.trim();
    if (isAmbiguousNumber(rawValue)) return { ok: false, reason: 'ambiguous', value: rawValue };
    if (parseDecimal(rawValue) === null) return { ok: false, reason: 'value', rawName };
    if (!rawUnit) return { ok: false, reason: 'unit', rawName };
    const unknown = { referenceRange: null, labFlag: null };
    results.push({ id, analyteId, rawName, rawValue, sign, rawUnit, ...unknown });
  }
  const labName = typed.labName.trim() || null;
  const report = { documentId, ownerId, uploadedAt, sampledAt, labName, method: null, results };
  return { ok: true, report };
}

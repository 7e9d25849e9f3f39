import { files } from '@/platform/files';
import { logFailure } from '@/platform/log-failure';
import { findDuplicate, getLabResults, type LabResultRecord } from '@/store/lab-results';
import { confirmDraftResult } from '@/store/lab-values';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store, WritableRow } from '@/store/types';
import { type LabAttachment, type LabReportDraft, supportedLabAttachment } from './lab-report';

/** The folder of an owner's report files. */
export const labFolder = (ownerId: string) =>
  files.folderAddress('documents', 'lab-documents', encodeURIComponent(ownerId));

type KeptFile = Pick<WritableRow<'lab_document'>, 'fileUri' | 'mimeType' | 'sizeBytes'>;

const NO_FILE: KeptFile = { fileUri: null, mimeType: null, sizeBytes: null };

async function keepFile(
  { documentId, ownerId }: LabReportDraft,
  attachment: LabAttachment,
): Promise<KeptFile> {
  const kind = supportedLabAttachment(attachment);
  if (!kind.ok) throw new Error(`This file cannot be a report: ${kind.reason}`);
  const fileUri = `${labFolder(ownerId)}/${documentId}.${kind.extension}`;
  await files.copy(attachment.uri, fileUri);
  return { fileUri, mimeType: kind.mimeType, sizeBytes: attachment.sizeBytes };
}

/** The report's values without duplicates. Within the report, only the same unit makes one. */
function newResults(report: LabReportDraft, stored: readonly LabResultRecord[]) {
  const confirmedAt = new Date().toISOString();
  const fresh: (LabResultRecord & { rawName: string })[] = [];
  for (const draft of report.results) {
    const result = confirmDraftResult(draft, report, { confirmedAt, reportVersion: 1 });
    const sameUnit = fresh.filter(({ originalUnit }) => originalUnit === result.originalUnit);
    if (findDuplicate([...stored, ...sameUnit], result)) continue;
    fresh.push({ ...result, rawName: draft.rawName });
  }
  return fresh;
}

type LabReport = {
  report: LabReportDraft;
  attachment: LabAttachment | null;
  /** When the user agreed to have the attachment read by AI; null if it was not read. */
  consentAt: string | null;
};

/**
 * Stores a report with its values in one transaction. Returns the number of new values, or null if
 * there was nothing to store.
 */
export async function saveLabReport(
  store: Store,
  { report, attachment, consentAt }: LabReport,
): Promise<number | null> {
  const { documentId: id, ownerId, uploadedAt, sampledAt, labName } = report;
  const file = attachment ? await keepFile(report, attachment) : NO_FILE;
  try {
    return await withWorkoutOwnerLock(store, ownerId, async (store) => {
      const results = newResults(report, await getLabResults(store, ownerId));
      if (!attachment && results.length === 0) return null;
      await store.change([
        {
          into: 'lab_document',
          rows: [
            {
              ...file,
              id,
              ownerId,
              uploadedAt,
              sampledAt,
              labName,
              extractionSource: consentAt ? 'ocr' : 'manual',
              ownershipCheck: 'unknown',
              status: results.length > 0 ? 'confirmed' : 'attached',
              consentAt,
              version: 1,
              isDemo: 0,
            },
          ],
        },
        { into: 'lab_result', rows: results },
      ]);
      return results.length;
    });
  } catch (error) {
    // No row refers to the copy, so it would never be deleted.
    if (file.fileUri) {
      await files
        .delete(file.fileUri)
        .catch(logFailure('deleting the copy of an unsaved lab report'));
    }
    throw error;
  }
}

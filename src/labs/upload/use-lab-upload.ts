import { useRouter } from 'expo-router';
import { useState } from 'react';
import { counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { readDevicePermission } from '@/permissions/device-permissions';
import { useCameraAllowed } from '@/permissions/use-camera-allowed';
import { files } from '@/platform/files';
import { confirmsDeletion } from '@/screen/delete-chip';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { AnalyteId } from '@/store/analytes';
import { type LabDraft, newLabDraft, withAnalyte, withAttachment, withReading } from '../lab-draft';
import {
  buildManualLabReport,
  type LabAttachment,
  type LabEntry,
  type ReportRefusal,
  supportedLabAttachment,
} from '../lab-report';
import { saveLabReport } from '../save-lab-report';
import { type AttachmentSource, chooseAttachment } from './choose-attachment';
import { useReading } from './use-reading';

const ATTACHMENT_REFUSALS = {
  empty: he.labs.attachmentEmpty,
  size: he.labs.attachmentTooLarge,
  type: he.labs.attachmentUnsupported,
};

const ENTRY_REFUSALS = { value: he.labs.invalidValue, unit: he.labs.invalidUnit };

function reportProblem(refusal: ReportRefusal): string {
  if (refusal.reason === 'date') return he.labs.invalidSampleDate;
  if (refusal.reason !== 'ambiguous') {
    return `${refusal.rawName}: ${ENTRY_REFUSALS[refusal.reason]}`;
  }
  const { value } = refusal;
  const [high, low] = [value.replace(',', ''), value.replace(',', '.')];
  return fill(he.labs.ambiguousValue, { value, high, low });
}

/** A function, because a number can be typed before a press of the sign is rendered. */
export type EntryChange = (entry: LabEntry) => Partial<Pick<LabEntry, 'value' | 'unit'>>;

/** The result of saving. */
type SavedReport = { count: number; hasFile: boolean };

/** Deletes the picker's temporary copy. If that fails, the system clears it eventually. */
function deleteCopy(attachment: LabAttachment | null) {
  if (attachment) files.delete(attachment.uri).catch(() => undefined);
}

/** The state and actions of the upload screen. */
export function useLabUpload() {
  const { store, session, today } = useApp();
  const { ownerId } = session;
  const { labs } = he;
  const router = useRouter();
  const [draft, setDraft] = useState(newLabDraft);
  const [saved, setSaved] = useState<SavedReport | null>(null);
  const { attachment } = draft;

  /** Resolves with a message if the report is invalid. */
  const saving = useAction(async (): Promise<string | null> => {
    const uploadedAt = new Date().toISOString();
    const check = buildManualLabReport({ ...draft, ownerId, uploadedAt }, today);
    if (!check.ok) return reportProblem(check);
    const consentAt = draft.reading ? draft.consentAt : null;
    const count = await saveLabReport(store, { report: check.report, attachment, consentAt });
    if (count === null) return labs.noNewResults;
    deleteCopy(attachment);
    setSaved({ count, hasFile: attachment !== null });
    return null;
  });
  const change = (next: (current: LabDraft) => LabDraft) => {
    setDraft(next);
    saving.forget();
  };

  const reading = useReading((extraction) => change((current) => withReading(current, extraction)));
  const attach = (next: LabAttachment | null) => {
    change((current) => withAttachment(current, next));
    reading.forget();
    deleteCopy(attachment);
  };

  /** Asks before extracted values are removed together with their document. */
  const canRemoveValues = async () => {
    const count = draft.entries.length - withAttachment(draft, null).entries.length;
    return count === 0 || confirmsDeletion(counted(count, 'markers'), labs.valuesGoWithDocument);
  };
  const removing = useAction(async () => {
    if (await canRemoveValues()) attach(null);
  });

  /** Resolves with a message if the file cannot be used. */
  const choosing = useAction(async (source: AttachmentSource): Promise<string | null> => {
    if (source === 'camera' && (await readDevicePermission('camera')) !== 'granted') {
      router.push('/settings/permissions');
      return labs.cameraPermissionNeeded;
    }
    const chosen = (await canRemoveValues()) && (await chooseAttachment(source));
    if (!chosen) return null;
    const check = supportedLabAttachment(chosen);
    if (!check.ok) return ATTACHMENT_REFUSALS[check.reason];
    attach(chosen);
    return null;
  });

  const chooseProblem = choosing.failure ? labs.pickFailed : choosing.result;
  const isCameraAllowed = useCameraAllowed();
  return {
    draft,
    reading,
    isBusy: Boolean(choosing.running || saving.running || reading.phase),
    isSaving: saving.running !== null,
    saved,
    saveProblem: saving.failure ? labs.saveFailedBody : saving.result,
    chooseProblem:
      chooseProblem === labs.cameraPermissionNeeded && isCameraAllowed ? null : chooseProblem,
    choose: choosing.run,
    removeAttachment: removing.run,
    save: () => saving.run(),
    consent: () => change((current) => ({ ...current, consentAt: new Date().toISOString() })),
    write: (texts: Partial<Pick<LabDraft, 'sampledAt' | 'labName'>>) =>
      setDraft((current) => ({ ...current, ...texts })),
    addAnalyte: (analyteId: AnalyteId) => change((current) => withAnalyte(current, analyteId)),
    changeEntry: (id: string, changed: EntryChange) =>
      change(({ entries, ...rest }) => ({
        ...rest,
        entries: entries.map((entry) =>
          entry.id === id ? { ...entry, ...changed(entry) } : entry,
        ),
      })),
    removeEntry: (id: string) =>
      change(({ entries, ...rest }) => ({
        ...rest,
        entries: entries.filter((entry) => entry.id !== id),
      })),
  };
}

export type LabUpload = ReturnType<typeof useLabUpload>;

import { expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { phoneFiles } from '@/testing/memory-files';
import { buildManualLabReport, type LabEntry } from './lab-report';
import { removeLabResult } from './remove-lab-result';
import { saveLabReport } from './save-lab-report';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));

const photo = { uri: 'file:///phone/cache/a', name: 'a.jpg', mimeType: null, sizeBytes: 9 };
const kept = 'file:///phone/documents/lab-documents/dana%2F1/doc.jpg';

function save(store: MemoryStore, values: string[], attachment: typeof photo | null = null) {
  const entries = values.map((text, index): LabEntry => {
    const [value = '', unit = ''] = text.split(' ');
    return { id: `${text} ${index}`, analyteId: 'glucose', value, unit };
  });
  const typed = { documentId: 'doc', ownerId: 'dana/1', uploadedAt: '2026-10-05T08:00:00.000Z' };
  const check = buildManualLabReport(
    { ...typed, sampledAt: entries.length > 0 ? '2026-10-02' : '', labName: '', entries },
    '2026-10-05',
  );
  if (!check.ok) throw new Error(check.reason);
  return saveLabReport(store, { report: check.report, attachment, consentAt: null });
}

test('duplicates in the report and in the store are skipped', async () => {
  const store = new MemoryStore();
  const report = ['5.6 mmol/L', '5.6 mg/dL', '5.6 mg/dL', '5.6 mmol/L'];
  expect(await save(store, report)).toBe(2);
  expect(await store.all('lab_result')).toMatchObject([
    { rawName: 'גלוקוז', normalizedValue: 101, normalizedUnit: 'mg/dL', reviewStatus: 'confirmed' },
    { originalUnit: 'mg/dL' },
  ]);
  expect(await save(store, report)).toBe(null);
  expect(await store.count('lab_document', {})).toBe(1);
});

test('a stored value is a duplicate also with another unit or sign, until it is deleted', async () => {
  const store = new MemoryStore();
  expect(await save(store, ['5.6 mg/dL'])).toBe(1);
  expect(await save(store, ['5.6 mmol/L', '<5.6 mg/dL'])).toBe(null);
  const [wrong] = await store.all('lab_result');
  await removeLabResult(store, 'dana/1', wrong?.id ?? '');
  expect(await save(store, ['5.6 mmol/L'])).toBe(1);
});

test('a document without values is stored', async () => {
  const store = new MemoryStore();
  phoneFiles.put(photo.uri);
  expect(await save(store, [], photo)).toBe(0);
  expect(await store.all('lab_document')).toMatchObject([
    { fileUri: kept, mimeType: 'image/jpeg', sizeBytes: 9, status: 'attached', sampledAt: null },
  ]);
  expect(phoneFiles.addresses()).toContain(kept);
});

test('the copied file is deleted when the database write fails', async () => {
  const store = new MemoryStore();
  phoneFiles.clear();
  phoneFiles.put(photo.uri);
  vi.spyOn(store, 'change').mockRejectedValue(new Error('the disk is full'));
  await expect(save(store, ['95 mg/dL'], photo)).rejects.toThrow('the disk is full');
  expect(phoneFiles.addresses()).toEqual([photo.uri]);
});

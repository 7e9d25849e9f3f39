/*
 * Checks against a file store in memory which addresses may be deleted, how missing and unreadable
 * files are told apart, and what moving a recording leaves behind. The tests share that store, so
 * it is emptied before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { phoneFiles } from '@/testing/memory-files';
import {
  deleteNightRecordingFile,
  deleteTemporaryRecording,
  nightRecordingFileSize,
  retainNightRecording,
} from './recording-files';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));

beforeEach(phoneFiles.clear);

const PHONE = 'file:///phone';

// Refused are a file beside the audio folders, a folder that merely shares the start of a name,
// steps to a parent, plain or percent-encoded, and a malformed escape. A refused file must still
// be there afterwards.
test.each([
  { address: `${PHONE}/cache/Audio/a.m4a`, isDeleted: true },
  { address: `${PHONE}/documents/ovra-night-clips/a.m4a`, isDeleted: true },
  { address: `${PHONE}/documents/ovra-night-recordings/a.m4a`, isDeleted: true },
  { address: `${PHONE}/documents/avatar.jpg`, isDeleted: false },
  { address: `${PHONE}/documents/ovra-night-clips-2/a.m4a`, isDeleted: false },
  { address: `${PHONE}/documents/ovra-night-clips/../ovra.db`, isDeleted: false },
  { address: `${PHONE}/documents/ovra-night-clips/%2e%2E/ovra.db`, isDeleted: false },
  { address: `${PHONE}/cache/Audio/..%2F..%2Fdocuments/ovra.db`, isDeleted: false },
  { address: `${PHONE}/cache/Audio/%`, isDeleted: false },
])('deletes $address: $isDeleted', async ({ address, isDeleted }) => {
  phoneFiles.put(address);
  expect(await deleteNightRecordingFile(address)).toBe(isDeleted);
  expect(phoneFiles.addresses()).toEqual(isDeleted ? [] : [address]);
});

test('reports a missing file as deleted, and a locked one as not deleted', async () => {
  const address = phoneFiles.put(`${PHONE}/cache/Audio/a.m4a`, 12);
  phoneFiles.lock(address);
  expect(await deleteNightRecordingFile(address)).toBe(false);
  expect(await nightRecordingFileSize(address)).toBeNull();

  // A missing file counts as deleted, so its row can be removed too. Its size is 0, unlike the
  // null of a file that can't be read.
  expect(await deleteNightRecordingFile(`${PHONE}/cache/Audio/b.m4a`)).toBe(true);
  expect(await nightRecordingFileSize(`${PHONE}/cache/Audio/b.m4a`)).toBe(0);
  expect(await deleteNightRecordingFile(null)).toBe(true);
});

test('moves a kept recording to the documents, and deletes temporary ones', async () => {
  const recording = phoneFiles.put(`${PHONE}/cache/Audio/night.aac`, 12);
  const kept = await retainNightRecording(recording);
  expect(kept).toMatch(/\/documents\/ovra-night-recordings\/\d+-[a-z\d]+\.aac$/);
  expect(phoneFiles.addresses()).toEqual([kept]);
  expect(await retainNightRecording(kept ?? '')).toBe(kept);

  // The first fails on its size of 0, the second by a single byte: the limit is 96 × 1,048,576 =
  // 100,663,296.
  const useless = [
    phoneFiles.put(`${PHONE}/cache/Audio/empty.m4a`, 0),
    phoneFiles.put(`${PHONE}/cache/Audio/large.m4a`, 100_663_297),
  ];
  for (const address of useless) expect(await retainNightRecording(address)).toBeNull();
  // The kept file survives this loop because it lies outside the cache folder; an undefined
  // address is ignored.
  for (const address of [...useless, kept, undefined]) await deleteTemporaryRecording(address);
  expect(phoneFiles.addresses()).toEqual([kept]);
});

import { beforeEach, expect, test, vi } from 'vitest';
import { phoneFiles } from '@/testing/memory-files';
import { deleteNightRecordingFile, nightRecordingFileSize } from './recording-files';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));

beforeEach(phoneFiles.clear);

const PHONE = 'file:///phone';

test.each([
  { address: `${PHONE}/cache/Audio/a.m4a`, goes: true },
  { address: `${PHONE}/documents/ovra-night-clips/a.m4a`, goes: true },
  { address: `${PHONE}/documents/ovra-night-recordings/a.m4a`, goes: true },
  { address: `${PHONE}/documents/avatar.jpg`, goes: false },
  { address: `${PHONE}/documents/ovra-night-clips-2/a.m4a`, goes: false },
  { address: `${PHONE}/documents/ovra-night-clips/../ovra.db`, goes: false },
  { address: `${PHONE}/documents/ovra-night-clips/%2e%2E/ovra.db`, goes: false },
  { address: `${PHONE}/cache/Audio/..%2F..%2Fdocuments/ovra.db`, goes: false },
  { address: `${PHONE}/cache/Audio/%`, goes: false },
])('deleting $address: $goes', async ({ address, goes }) => {
  phoneFiles.put(address);
  expect(await deleteNightRecordingFile(address)).toBe(goes);
  expect(phoneFiles.addresses()).toEqual(goes ? [] : [address]);
});

test('a recording that is gone or was never there counts as deleted, one that resists does not', async () => {
  const address = phoneFiles.put(`${PHONE}/cache/Audio/a.m4a`, 12);
  phoneFiles.lock(address);
  expect(await deleteNightRecordingFile(address)).toBe(false);
  expect(await nightRecordingFileSize(address)).toBeNull();

  expect(await deleteNightRecordingFile(`${PHONE}/cache/Audio/b.m4a`)).toBe(true);
  expect(await nightRecordingFileSize(`${PHONE}/cache/Audio/b.m4a`)).toBe(0);
  expect(await deleteNightRecordingFile(null)).toBe(true);
});

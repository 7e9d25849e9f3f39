// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { OwnerScope } from '@/screen/owner-scope';
import { MemoryStore } from '@/store/memory-store';
import { phoneFiles } from '@/testing/memory-files';
import type { TestStore } from '@/testing/stores';
import { FULL_RECORDING_RETENTION_MS, recordingsChange } from './night-recordings';
import { useRecordingPruning } from './use-recording-pruning';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));

test('deletes expired recordings when the application comes back to the front', async () => {
  const store: TestStore = new MemoryStore();
  const scope = { store, ownerId: 'dana', isEnabled: true };
  renderHook(() => useRecordingPruning(scope as unknown as OwnerScope));

  const uri = phoneFiles.put('file:///phone/cache/Audio/night.m4a');
  const finishedAt = Date.now() - FULL_RECORDING_RETENTION_MS;
  const night = { ownerId: 'dana', date: '2026-02-02', finishedAt };
  const recording = { uri, startedAt: finishedAt - 1000, durationMs: 1000 };
  await store.change([recordingsChange(night, [recording])]);
  window.pretendPhone?.application.leave();
  act(() => window.pretendPhone?.application.open());

  await waitFor(async () => expect(await store.count('sleep_recording', {})).toBe(0));
  expect(phoneFiles.addresses()).toEqual([]);
});

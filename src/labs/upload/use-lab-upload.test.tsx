// @vitest-environment jsdom
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { newLabDraft, readLabDraft } from '../lab-draft';
import { useLabUpload } from './use-lab-upload';

vi.mock('@/api/labs', () => ({ getLabAiStatus: async () => ({ available: false }) }));

test('changes while saving are ignored, so that the draft is not stored again', async () => {
  const store = new MemoryStore();
  const entry = { id: 'one', analyteId: 'glucose', value: '95', unit: 'mg/dL' } as const;
  const draft = { ...newLabDraft(), sampledAt: '2026-10-02', entries: [entry] };
  const { result } = renderHook(() => useLabUpload(draft, []), {
    wrapper: ({ children }) => <TestApp app={{ store, today: '2026-10-05' }}>{children}</TestApp>,
  });
  act(() => void result.current.save());
  act(() => result.current.removeEntry('one'));
  await waitFor(() => expect(result.current.saved).toEqual({ count: 1, hasFile: false }));
  expect((await readLabDraft(store, 'owner-1')).documentId).not.toBe(draft.documentId);
});

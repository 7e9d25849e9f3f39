// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { reportingFullDisk } from '@/platform/database/full-disk';
import { system } from '@/platform/system';
import { useFullDiskWarning } from './use-full-disk-warning';

const state = vi.hoisted(() => ({ now: 'active', listeners: new Set<(s: string) => void>() }));
vi.mock('@/platform/app-state', () => ({
  appState: {
    current: () => state.now,
    subscribe: (listener: (s: string) => void) => {
      state.listeners.add(listener);
      return () => state.listeners.delete(listener);
    },
  },
}));
const turn = (now: string) =>
  act(() => {
    state.now = now;
    for (const listener of state.listeners) listener(now);
  });

test('a write that fails in the background leaves the warning to the next one', async () => {
  const ask = vi.spyOn(system, 'ask').mockResolvedValue(null);
  renderHook(useFullDiskWarning);
  const run = async () => {
    throw new Error('database or disk is full');
  };
  const db = await reportingFullDisk({ open: async () => ({ run, batch: run }) as never }).open('');
  const write = () => db.run('', []).catch(() => undefined);
  turn('background');
  await write();
  expect(ask).not.toHaveBeenCalled();
  turn('active');
  await write();
  expect(ask).toHaveBeenCalledOnce();
  await write();
  expect(ask).toHaveBeenCalledOnce();
});

// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { reportingFullDisk } from '@/platform/database/full-disk';
import { application } from '@/platform/pretend-phone/app-state';
import { system } from '@/platform/system';
import { useFullDiskWarning } from './use-full-disk-warning';

test('a write that fails in the background leaves the warning to the next one', async () => {
  const ask = vi.spyOn(system, 'ask').mockResolvedValue(null);
  renderHook(useFullDiskWarning);
  const run = async () => {
    throw new Error('database or disk is full');
  };
  const db = await reportingFullDisk({ open: async () => ({ run, batch: run }) as never }).open('');
  const write = () => db.run('', []).catch(() => undefined);
  act(application.leave);
  await write();
  expect(ask).not.toHaveBeenCalled();
  act(application.open);
  await write();
  expect(ask).toHaveBeenCalledOnce();
  await write();
  expect(ask).toHaveBeenCalledOnce();
});

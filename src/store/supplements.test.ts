import { describe, expect, test, vi } from 'vitest';
import { stores } from '@/testing/stores';
import { getSupplementLogs, logSupplement } from './supplement-logs';
import {
  addSupplement,
  deactivateSupplement,
  getSupplements,
  updateSupplement,
} from './supplements';

const ownerId = 'dana';

describe.each(stores)('supplements in the $backend store', ({ emptyStore }) => {
  test('adding a name twice gives one supplement, and adding it after removal restores it', async () => {
    const store = await emptyStore();
    const [added, again] = await Promise.all([
      addSupplement(store, ownerId, '  Vitamin   D ', 'daily', '  '),
      addSupplement(store, ownerId, 'vitamin d', 'evening'),
    ]);
    expect(added).toMatchObject({ name: 'Vitamin D', instruction: null, active: 1 });
    expect(again).toEqual(added);

    await deactivateSupplement(store, 'someone', added.id);
    expect(await getSupplements(store, ownerId)).toEqual([added]);
    await deactivateSupplement(store, ownerId, added.id);
    expect(await getSupplements(store, ownerId)).toEqual([]);

    const back = await addSupplement(store, ownerId, 'Vitamin D', 'evening', 'אחרי האוכל');
    expect(back).toEqual({ ...added, timingKey: 'evening', instruction: 'אחרי האוכל' });
    expect(await getSupplements(store, ownerId)).toEqual([back]);
  });

  test('renaming is refused only if an active supplement has the name', async () => {
    const store = await emptyStore();
    const iron = await addSupplement(store, ownerId, 'Iron', 'daily');
    vi.setSystemTime(Date.now() + 1);
    const zinc = await addSupplement(store, ownerId, 'Zinc', 'daily');
    const rename = (id: string, name: string) =>
      updateSupplement(store, ownerId, id, { name, timingKey: 'morning' });

    await expect(rename(zinc.id, ' IRON ')).rejects.toThrow('Duplicate supplement');
    expect(await rename(iron.id, 'IRON')).toMatchObject({ name: 'IRON', timingKey: 'morning' });
    expect((await getSupplements(store, ownerId)).map(({ name }) => name)).toEqual([
      'IRON',
      'Zinc',
    ]);
    await deactivateSupplement(store, ownerId, iron.id);
    const renamed = await rename(zinc.id, 'Iron');
    expect(renamed).toMatchObject({ id: zinc.id, name: 'Iron' });
    expect(await addSupplement(store, ownerId, 'Iron', 'daily')).toEqual(renamed);
    await expect(rename(iron.id, 'x')).rejects.toThrow('Supplement not found');
  });

  test.each([
    { name: ' ', instruction: null },
    { name: 'n'.repeat(81), instruction: null },
    { name: 'n'.repeat(80), instruction: 'i'.repeat(161) },
  ])('$name with $instruction is refused', async ({ name, instruction }) => {
    const store = await emptyStore();
    const attempt = addSupplement(store, ownerId, name, 'daily', instruction);
    await expect(attempt).rejects.toThrow('Invalid supplement');
  });

  test('a dose that is logged twice gives one row, and the same status changes nothing', async () => {
    const store = await emptyStore();
    const date = '2026-03-01';
    const { id: supplementId } = await addSupplement(store, ownerId, 'Iron', 'daily');
    const log = (status: string) =>
      logSupplement(store, { ownerId, supplementId, date, slot: 'reminder:08:30', status });

    await Promise.all([log('taken'), log('taken')]);
    expect(await getSupplementLogs(store, ownerId, date)).toMatchObject([
      { status: 'taken', revision: 1 },
    ]);
    await log('skipped');
    expect(await getSupplementLogs(store, ownerId, date)).toMatchObject([
      { status: 'skipped', revision: 2 },
    ]);
  });
});

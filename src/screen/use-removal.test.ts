// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useRemoval } from './use-removal';

test('entries that are taken out faster than the record answers all go, and all come back', async () => {
  const record = new Set(['a', 'b', 'c']);
  const answers: (() => void)[] = [];
  const take = async (id: string) => {
    await new Promise<void>((resolve) => answers.push(resolve));
    record.delete(id);
    return async () => record.add(id);
  };
  const { result } = renderHook(() => useRemoval(take));
  await act(async () => {
    result.current.remove('a');
    result.current.remove('b');
    result.current.remove('b');
  });
  expect(result.current.isRemoved('a')).toBe(false);
  await act(async () => answers.forEach((answer) => void answer()));
  expect([...record]).toEqual(['c']);
  expect(['a', 'b', 'c'].map(result.current.isRemoved)).toEqual([true, true, false]);

  await act(async () => result.current.undo());
  expect([...record].sort()).toEqual(['a', 'b', 'c']);
  expect(result.current.canUndo).toBe(false);
  await act(async () => {
    result.current.remove('a');
  });
  await act(async () => answers.at(-1)?.());
  expect([...record].sort()).toEqual(['b', 'c']);
});

test('an entry that could not be taken out can be pressed again', async () => {
  let isBroken = true;
  const take = async () => {
    if (isBroken) throw new Error('The disk is full');
    return async () => undefined;
  };
  const { result } = renderHook(() => useRemoval(take));
  await act(async () => result.current.remove('a'));
  expect(result.current).toMatchObject({ hasFailed: true, canUndo: false });
  isBroken = false;
  await act(async () => result.current.remove('a'));
  expect(result.current).toMatchObject({ hasFailed: false, canUndo: true });
});

test('a failure is shown until something is done that succeeds', async () => {
  let isBroken = true;
  const restore = async () => {
    if (isBroken) throw new Error('The disk is full');
  };
  const take = async (id: string) => {
    if (id === 'broken') throw new Error('The disk is full');
    return restore;
  };
  const { result } = renderHook(() => useRemoval(take));
  await act(async () => result.current.remove('a'));
  await act(async () => result.current.undo());
  expect(result.current).toMatchObject({ hasFailed: true, canUndo: true });
  await act(async () => result.current.remove('b'));
  expect(result.current.hasFailed).toBe(false);

  await act(async () => result.current.remove('broken'));
  expect(result.current.hasFailed).toBe(true);
  isBroken = false;
  await act(async () => result.current.undo());
  expect(result.current).toMatchObject({ hasFailed: false, canUndo: false });
});

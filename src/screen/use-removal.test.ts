// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useRemoval } from './use-removal';

test('deletes several entries at once, each only once, and restores them all', async () => {
  const record = new Set(['a', 'b', 'c']);
  const answers: (() => void)[] = [];
  const removeEntry = async (id: string) => {
    await new Promise<void>((resolve) => answers.push(resolve));
    record.delete(id);
    return async () => record.add(id);
  };
  const { result } = renderHook(() => useRemoval(removeEntry));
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

test('deletes an entry on the second try after the first failed', async () => {
  let isBroken = true;
  const removeEntry = async () => {
    if (isBroken) throw new Error('The disk is full');
    return async () => undefined;
  };
  const { result } = renderHook(() => useRemoval(removeEntry));
  await act(async () => result.current.remove('a'));
  expect(result.current).toMatchObject({ hasFailed: true, canUndo: false });
  isBroken = false;
  await act(async () => result.current.remove('a'));
  expect(result.current).toMatchObject({ hasFailed: false, canUndo: true });
});

test('reports a failure until the next success', async () => {
  let isBroken = true;
  const restore = async () => {
    if (isBroken) throw new Error('The disk is full');
  };
  const removeEntry = async (id: string) => {
    if (id === 'broken') throw new Error('The disk is full');
    return restore;
  };
  const { result } = renderHook(() => useRemoval(removeEntry));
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

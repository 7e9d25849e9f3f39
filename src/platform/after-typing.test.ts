// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
// Without the ending, tests import the browser's `after-typing.web.ts`.
import { noteTyping, useAfterTyping } from './after-typing.js';

test('a press that arrives together with the last letter gets the whole text', async () => {
  const save = vi.fn();
  const { result } = renderHook(() => {
    const [text, write] = useState('');
    return { write, press: useAfterTyping(() => save(text)) };
  });
  const { write, press } = result.current;
  act(() => {
    write('שלום');
    noteTyping();
    press(null);
  });
  await vi.waitFor(() => expect(save).toHaveBeenCalledExactlyOnceWith('שלום'));
});

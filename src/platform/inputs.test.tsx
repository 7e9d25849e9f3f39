// @vitest-environment jsdom
import { render } from '@testing-library/react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { useAction } from '@/screen/use-action';
// Without the ending, tests import the browser's `inputs.web.tsx`.
import { InputRendering, noteInput, useInput } from './inputs.js';

type FormProps = { use(controls: Record<string, (input: string) => void>): void };

/** Keeps one text. `note` is its only control that can be closed. */
function Form({ use }: FormProps) {
  // Lives in the component, so `save` sees only the text of the render that its handler comes
  // from.
  const [text, setText] = useState('');
  const [isOpen, setOpen] = useState(true);
  // Appends to the text of its own render. Called twice without a render between, 'א' and then 'ב'
  // would both start from '' and leave only 'ב'.
  const add = (more: string) => setText(text + more);
  const adding = useAction(async (more: string) => add(more));
  use({
    add: useInput(add),
    act: useInput(adding.run),
    type(typed) {
      setText(typed);
      noteInput();
    },
    close: useInput(() => setOpen(false)),
    save: useInput(() => save(text)),
  });
  return isOpen ? <Note use={use} add={add} /> : null;
}

function Note({ use, add }: FormProps & { add(more: string): void }) {
  use({ note: useInput(add) });
  return null;
}

const save = vi.fn();
/**
 * Filled during rendering by `Object.assign`, which deletes no key. After `close`, `note`
 * therefore still holds the function of the removed `Note`, and a test can press it.
 */
let controls: Parameters<FormProps['use']>[0];
beforeEach(() => {
  save.mockClear();
  controls = {};
  // `act` renders at other times than React alone.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  render(
    <>
      <InputRendering />
      <Form use={(newest) => Object.assign(controls, newest)} />
    </>,
  );
});

test.each([
  { what: 'four presses', inputs: ['add א', 'add ב', 'add ג', 'add ד'], saved: 'אבגד' },
  { what: 'two actions', inputs: ['act א', 'act ב'], saved: 'אב' },
  { what: 'a press after typed text', inputs: ['type א', 'type אב', 'add ג'], saved: 'אבג' },
  { what: 'a press on what is gone', inputs: ['add א', 'close', 'note ב', 'add ג'], saved: 'אג' },
])('"save" together with $what saves "$saved"', async ({ inputs, saved }) => {
  const together = inputs.map((input) => input.split(' '));
  // Nothing is awaited between these calls, so no microtask runs and React cannot render in
  // between. `type` takes effect at once, while the presses after the first input queue up.
  for (const [control = '', input = ''] of [...together, ['save']]) controls[control]?.(input);
  // Polls, because a queued `save` runs only after the microtasks of the inputs before it.
  await vi.waitFor(() => expect(save).toHaveBeenCalledExactlyOnceWith(saved));
});

test('a press alone is handled at once', () => {
  // With no input pending the handler runs inside this call, so the check needs no waiting.
  controls.save?.('');
  expect(save).toHaveBeenCalledOnce();
});

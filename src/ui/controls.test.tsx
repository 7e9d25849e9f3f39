// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { PropsWithChildren } from 'react';
import { describe, expect, test, vi } from 'vitest';
import { haptics } from '@/platform/haptics';
import {
  Button,
  Card,
  Chip,
  ListRow,
  SectionHeader,
  Segmented,
  ThemeProvider,
  ToggleRow,
  Txt,
} from '.';

/**
 * The spy and the handler below are shared by the tests, so exact call counts hold only if their
 * calls are cleared between tests.
 */
const tick = vi.spyOn(haptics, 'tick');
const onPress = vi.fn();
const wrapper = ({ children }: PropsWithChildren) => (
  <ThemeProvider preference="light">{children}</ThemeProvider>
);

// Each control has the same accessible name, so one query finds them all. The card gets it from
// its accessibility label, as its text differs. A row is the one control here that must not tick.
test.each([
  { what: 'a button', ticks: 1, control: <Button label="שמירה" onPress={onPress} /> },
  { what: 'a chip', ticks: 1, control: <Chip label="שמירה" onPress={onPress} /> },
  {
    what: 'a card',
    ticks: 1,
    control: (
      <Card onPress={onPress} accessibilityLabel="שמירה">
        <Txt>ארוחה</Txt>
      </Card>
    ),
  },
  {
    what: 'the action of a header',
    ticks: 1,
    control: <SectionHeader title="ארוחות" action="שמירה" onAction={onPress} />,
  },
  { what: 'a row', ticks: 0, control: <ListRow title="שמירה" onPress={onPress} /> },
])(
  '$what calls its handler once per press, with $ticks haptic ticks',
  async ({ control, ticks }) => {
    render(control, { wrapper });
    await userEvent.click(screen.getByRole('button', { name: 'שמירה' }));
    expect(onPress).toHaveBeenCalledOnce();
    expect(tick).toHaveBeenCalledTimes(ticks);
  },
);

describe('a button that is', () => {
  test.each([
    { state: 'loading', props: { loading: true }, busy: 'true' },
    { state: 'disabled', props: { disabled: true }, busy: 'false' },
  ])('$state ignores presses, and is announced as such', async ({ props, busy }) => {
    // Watched separately from the press itself, because a press begins before it is completed, and
    // feedback could already be given at that point.
    const onPressIn = vi.fn();
    render(<Button label="שמירה" onPress={onPress} onPressIn={onPressIn} {...props} />, {
      wrapper,
    });
    const button = screen.getByRole<HTMLButtonElement>('button', { name: 'שמירה' });
    // Without the pointer events check, user-event clicks even where styles forbid it. Otherwise
    // it would throw on such an element, and the test would not reach its expectations.
    await userEvent.click(button, { pointerEventsCheck: 0 });

    expect(onPress).not.toHaveBeenCalled();
    expect(onPressIn).not.toHaveBeenCalled();
    expect(tick).not.toHaveBeenCalled();
    expect(button.disabled).toBe(true);
    // Both states disable the button, but only loading marks it as busy.
    expect(button.getAttribute('aria-busy')).toBe(busy);
  });
});

// Short waits should not make the button flicker. Right after the change even the old label must
// still be there, although the new one has been passed.
test('a loading button changes its look only after a delay', async () => {
  const { rerender } = render(<Button label="שמירה" onPress={onPress} />, { wrapper });
  rerender(<Button label="שומרים" loading onPress={onPress} />);
  expect(screen.getByRole('button').textContent).toBe('שמירה');
  expect(screen.queryByRole('progressbar')).toBeNull();

  // Polls until the spinner appears, and fails if that takes longer than the default timeout of
  // the query.
  await screen.findByRole('progressbar');
});

test('elements without a handler have no button role', () => {
  render(
    <>
      <Card>
        <Txt>ארוחה</Txt>
      </Card>
      <Chip label="בוקר" />
      <ListRow title="גרסה" />
      <SectionHeader title="ארוחות" action="הצגת הכול" />
    </>,
    { wrapper },
  );
  // The header does not show its action at all without a handler, rather than showing it as plain
  // text.
  expect(screen.queryAllByRole('button')).toEqual([]);
  expect(screen.queryByText('הצגת הכול')).toBeNull();
});

test('a chip always tells whether it is chosen', () => {
  render(
    <>
      <Chip label="מחיקה" onPress={onPress} />
      <Chip label="בוקר" selected onPress={onPress} />
    </>,
    { wrapper },
  );
  // An unselected chip must say false explicitly. A missing attribute would make it an ordinary
  // button instead of one that can be switched on.
  const pressed = screen.getAllByRole('button').map((chip) => chip.getAttribute('aria-pressed'));
  expect(pressed).toEqual(['false', 'true']);
});

// The value stays at week, since the handler does not update it. The second press therefore hits
// an option that is still selected, and must be reported too.
test('Segmented reports every press, also on the selected option', async () => {
  const onChange = vi.fn();
  render(
    <Segmented
      accessibilityLabel="תקופה"
      value="week"
      onChange={onChange}
      options={[
        { value: 'week', label: 'שבוע' },
        { value: 'month', label: 'חודש' },
      ]}
    />,
    { wrapper },
  );
  await userEvent.click(screen.getByRole('tab', { name: 'חודש' }));
  await userEvent.click(screen.getByRole('tab', { name: 'שבוע', selected: true }));
  expect(onChange.mock.calls).toEqual([['month'], ['week']]);
});

test('pressing the text of a ToggleRow does not toggle it', async () => {
  const onValueChange = vi.fn();
  // The switch starts switched on, so a press on it must report false.
  render(<ToggleRow title="תזכורת" value onValueChange={onValueChange} />, { wrapper });
  await userEvent.click(screen.getByText('תזכורת'));
  expect(onValueChange).not.toHaveBeenCalled();

  // The same handler is still unused at this point, so the single call expected below can only
  // come from the switch.
  await userEvent.click(screen.getByRole('switch', { name: 'תזכורת', checked: true }));
  expect(onValueChange).toHaveBeenCalledExactlyOnceWith(false);
});

test('a button regains the focus after loading, unless another element has it', () => {
  // Browsers remove the focus from disabled elements without a blur event.
  const loseFocus = () => {
    // Stopping the event in the capture phase at the document keeps it from React, which listens
    // for focusout further down to call blur handlers. The focus is gone, but the component is not
    // told. The listener is removed at once so that later focus changes are reported normally.
    const stop = (event: Event) => event.stopPropagation();
    document.addEventListener('focusout', stop, true);
    screen.getByRole('button').blur();
    document.removeEventListener('focusout', stop, true);
  };
  // The input is the other element that can take the focus while the button is loading.
  const form = (loading: boolean) => (
    <>
      <Button label="שמירה" loading={loading} />
      <input />
    </>
  );
  // First round: the button has the focus, loses it silently while loading, and must get it back
  // since nothing else took it.
  const { rerender } = render(form(false), { wrapper });
  act(() => screen.getByRole('button').focus());
  rerender(form(true));
  loseFocus();
  rerender(form(false));
  expect(document.activeElement).toBe(screen.getByRole('button'));

  // Second round: the user moves on to the input during loading, so the button must not pull the
  // focus back when it is done.
  rerender(form(true));
  loseFocus();
  act(() => screen.getByRole('textbox').focus());
  rerender(form(false));
  expect(document.activeElement).toBe(screen.getByRole('textbox'));
});

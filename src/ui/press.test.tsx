// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { expect, test, vi } from 'vitest';
import { Button, Pressable, ThemeProvider, ToggleRow } from '.';
import { isDoubleTap } from './press';

/** Each press replaces the button by the next one, in the same place. */
function Questions() {
  const [question, setQuestion] = useState(1);
  return (
    <ThemeProvider preference="light">
      <Button label={`שאלה ${question}`} onPress={() => setQuestion(question + 1)} />
    </ThemeProvider>
  );
}

test('a double click counts as one press, two separate clicks as two', async () => {
  render(<Questions />);
  await userEvent.dblClick(screen.getByRole('button'));
  expect(screen.getByRole('button').textContent).toBe('שאלה 2');

  await userEvent.click(screen.getByRole('button'));
  await userEvent.click(screen.getByRole('button'));
  expect(screen.getByRole('button').textContent).toBe('שאלה 4');
});

function Reminder() {
  const [isOn, setOn] = useState(false);
  return (
    <ThemeProvider preference="light">
      <ToggleRow title="תזכורת" value={isOn} onValueChange={setOn} />
    </ThemeProvider>
  );
}

test('a double click turns a switch on, and not off again', async () => {
  render(<Reminder />);
  await userEvent.dblClick(screen.getByRole('switch'));
  expect(screen.getByRole('switch', { checked: true })).toBeDefined();
});

test('of clicks in quick succession every second one counts', async () => {
  render(<Questions />);
  await userEvent.tripleClick(screen.getByRole('button'));
  expect(screen.getByRole('button').textContent).toBe('שאלה 3');
});

test('with `repeats`, every click of a double click counts', async () => {
  const add = vi.fn();
  render(<Pressable repeats role="button" onPress={add} />);
  await userEvent.dblClick(screen.getByRole('button'));
  expect(add).toHaveBeenCalledTimes(2);
});

test.each([
  ['radio', '{Enter}'],
  ['radio', ' '],
  ['button', ' '],
  ['link', '{Enter}'],
] as const)('a %s is pressed once by the key "%s"', async (role, key) => {
  const choose = vi.fn();
  render(<Pressable role={role} onPress={choose} />);
  await userEvent.tab();
  await userEvent.keyboard(key);
  expect(choose).toHaveBeenCalledOnce();
});

test.each([false, true])('holding Enter presses once, with repeats: %s', async (repeats) => {
  const add = vi.fn();
  render(<Pressable repeats={repeats} role="button" onPress={add} />);
  await userEvent.tab();
  await userEvent.keyboard('{Enter>5/}');
  expect(add).toHaveBeenCalledOnce();
});

test('holding other keys keeps their default action', async () => {
  render(
    ['א', 'ב', 'ג'].map((label) => <Pressable key={label} role="button" aria-label={label} />),
  );
  await userEvent.keyboard('{Tab>3/}');
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'ג' }));
});

type Tap = { timestamp?: number; pageX?: number; pageY?: number };

/** The phone hands over a touch with its time and place, and a screen reader's press without both. */
const press = (control: string, touch: Tap = {}) =>
  ({ nativeEvent: touch, currentTarget: control }) as unknown as GestureResponderEvent;
const tap = (timestamp: number, pageX: number, pageY: number, control = `${pageX}`) =>
  press(control, { timestamp, pageX, pageY });

/** The last tap of another test may be later than those of this one. */
function startElsewhere() {
  vi.useFakeTimers({ toFake: ['setTimeout', 'performance'] });
  isDoubleTap(tap(0, 500, 500));
}

const first = tap(1000, 100, 200, 'add');

test.each([
  { what: 'the second half of a double tap', second: tap(1200, 108, 203), again: true },
  {
    what: 'one that lands elsewhere on the button',
    second: tap(1200, 160, 200, 'add'),
    again: true,
  },
  { what: 'a later press in the same place', second: tap(1600, 100, 200, 'add'), again: false },
  { what: 'a later press that waited too', second: tap(1600, 100, 200), busy: true, again: true },
  { what: 'a quick press on the next weekday', second: tap(1200, 135, 200), again: false },
  { what: 'a press of the screen reader on another button', second: press('save'), again: false },
])('on the phone, $what is a double tap: $again', ({ second, busy = false, again }) => {
  startElsewhere();
  isDoubleTap(first);
  if (!busy) vi.advanceTimersByTime(200);
  expect(isDoubleTap(second)).toBe(again);
});

test.each([
  { control: 'add', after: 300, again: true },
  { control: 'add', after: 400, again: false },
  { control: 'save', after: 300, again: false },
])(
  'after a screen reader has pressed "add", its press on "$control" $after ms later is a double tap: $again',
  ({ control, after, again }) => {
    startElsewhere();
    isDoubleTap(press('add'));
    vi.advanceTimersByTime(after);
    expect(isDoubleTap(press(control))).toBe(again);
  },
);

test('on the phone, taps in a row, one every 300 ms, are not all taken for one', () => {
  startElsewhere();
  const taps = Array.from({ length: 10 }, (_, index) => tap(10_000 + 300 * index, 100, 200));
  const counts = (each: GestureResponderEvent) => {
    vi.advanceTimersByTime(300);
    return !isDoubleTap(each);
  };
  expect(taps.filter(counts)).toHaveLength(5);
});

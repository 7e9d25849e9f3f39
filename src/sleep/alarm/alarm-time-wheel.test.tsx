// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { ThemeProvider } from '@/ui';
import { AlarmTimeWheel } from './alarm-time-wheel';

/**
 * The time is kept in state and passed back as `wakeTime`, as a real parent would do. With a fixed
 * prop, a second step would start from the old time and the columns would not show what was
 * reported.
 */
function Editor({ wakeTime, onChange }: { wakeTime: string; onChange(time: string): void }) {
  const [time, setTime] = useState(wakeTime);
  const change = (next: string) => {
    onChange(next);
    setTime(next);
  };
  return (
    <ThemeProvider preference="light">
      <AlarmTimeWheel wakeTime={time} onChange={change} hourLabel="hours" minuteLabel="minutes" />
    </ThemeProvider>
  );
}

/**
 * The hour column comes first in the document, so joining the two texts with a colon gives a time
 * such as "07:30".
 */
const shown = () => screen.getAllByRole('slider').map((column) => column.ariaValueText);

/** Scrolls a column by this many rows, as a touchpad does. */
function turn(label: string, rows: number) {
  // The labelled element is the slider, which takes the keys; the part that scrolls is inside it.
  const list = screen.getByLabelText(label).querySelector('[tabindex="-1"]');
  if (!list) throw new Error(`There is no wheel for ${label}`);
  fireEvent.wheel(list, { deltaY: 5 });
  // A row counts as 48 pixels here. jsdom has no layout: it stores `scrollTop` without limiting it
  // or sending an event, so the scroll event is fired by hand, and 90 rows really go past the last
  // hour.
  list.scrollTop += rows * 48;
  fireEvent.scroll(list);
}
const press = (label: string, key: string) =>
  fireEvent.keyDown(screen.getByLabelText(label), { key });

// Without waiting until the wheel rests: an alarm may be saved before that.
test.each([
  { from: '7:5', by: () => turn('minutes', 30), reports: ['07:30'] },
  { from: '07:45', by: () => turn('hours', -1), reports: ['06:45'] },
  { from: '07:45', by: () => turn('hours', 90), reports: ['23:45'] },
  { from: '07:45', by: () => turn('hours', 0.4), reports: [] },
  {
    from: '07:45',
    by: () =>
      act(() => {
        // Inside one `act`, React may not have rendered again before the second turn. The minute
        // must still build on 08:45; starting from the rendered 07:45 would report 07:46.
        turn('hours', 1);
        turn('minutes', 1);
      }),
    reports: ['08:45', '08:46'],
  },
  { from: '7:45', by: () => fireEvent.click(screen.getByText('44')), reports: ['07:44'] },
  { from: '22:00', by: () => press('hours', 'ArrowUp'), reports: ['23:00'] },
  { from: '23:00', by: () => press('hours', 'ArrowUp'), reports: [] },
  { from: '23:00', by: () => press('minutes', 'ArrowDown'), reports: [] },
  { from: '23:10', by: () => press('minutes', 'PageUp'), reports: ['23:20'] },
  { from: '23:10', by: () => press('minutes', 'Home'), reports: ['23:00'] },
])('from $from, the wheel reports $reports', ({ from, by, reports }) => {
  const onChange = vi.fn();
  render(<Editor wakeTime={from} onChange={onChange} />);
  by();
  // Each call has one argument, so the flattened calls are the reported times in order. An empty
  // list means that nothing was reported: 0.4 of a row is too little, and 23:00 has no later hour
  // or earlier minute to go to.
  expect(onChange.mock.calls.flat()).toEqual(reports);
  if (reports.length > 0) expect(shown().join(':')).toBe(reports.at(-1));
});

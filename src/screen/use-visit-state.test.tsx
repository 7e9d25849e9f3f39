// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { useLayoutEffect } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { useVisitState } from './use-visit-state';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
});
afterEach(() => setFocused(true));

function Notes({ typed }: { typed?: string }) {
  const [note, write] = useVisitState('');
  // Like a press right after the page was drawn, this comes before other effects.
  // biome-ignore lint/correctness/useExhaustiveDependencies: typed once
  useLayoutEffect(() => {
    if (typed) write(typed);
  }, [typed]);
  return (
    <button type="button" onClick={() => write('נשמר')}>
      {note || 'ריק'}
    </button>
  );
}

const MONDAY = '2026-03-02';
const TUESDAY = '2026-03-03';

const view = (time: string, inFront = true, typed?: string) => {
  vi.setSystemTime(new Date(`${time}+02:00`));
  setFocused(inFront);
  return (
    <TestApp app={{ today: time.slice(0, 10) }}>
      <Notes typed={typed} />
    </TestApp>
  );
};

const note = () => screen.getByRole('button').textContent;

type Moment = { time: string; inFront: boolean };

test.each<{ when: string; opened?: string; written?: string; moments: Moment[]; kept: string }>([
  { when: 'midnight passes', moments: [{ time: `${TUESDAY}T00:10`, inFront: true }], kept: 'נשמר' },
  {
    when: 'the screen is returned to on the same day, and then midnight passes',
    moments: [
      { time: `${MONDAY}T23:40`, inFront: false },
      { time: `${MONDAY}T23:50`, inFront: true },
      { time: `${TUESDAY}T00:10`, inFront: true },
    ],
    kept: 'נשמר',
  },
  {
    when: 'midnight passes behind another screen',
    moments: [
      { time: `${MONDAY}T23:40`, inFront: false },
      { time: `${TUESDAY}T00:10`, inFront: false },
    ],
    kept: 'נשמר',
  },
  {
    when: 'the screen is returned to on the next day',
    moments: [
      { time: `${MONDAY}T23:40`, inFront: false },
      { time: `${TUESDAY}T00:10`, inFront: false },
      { time: `${TUESDAY}T00:10`, inFront: true },
    ],
    kept: 'ריק',
  },
  {
    when: 'it was written past midnight, and the screen is returned to in the same night',
    written: `${TUESDAY}T00:20`,
    moments: [
      { time: `${TUESDAY}T00:25`, inFront: false },
      { time: `${TUESDAY}T02:00`, inFront: true },
    ],
    kept: 'נשמר',
  },
  {
    when: 'it was written past midnight, and the screen is returned to in the morning',
    written: `${TUESDAY}T00:20`,
    moments: [
      { time: `${TUESDAY}T00:25`, inFront: false },
      { time: `${TUESDAY}T07:20`, inFront: true },
    ],
    kept: 'ריק',
  },
  {
    when: 'it was written early in the morning, on a page that was opened at night',
    opened: `${TUESDAY}T03:50`,
    written: `${TUESDAY}T04:10`,
    moments: [
      { time: `${TUESDAY}T04:15`, inFront: false },
      { time: `${TUESDAY}T04:20`, inFront: true },
    ],
    kept: 'נשמר',
  },
])('the state is "$kept" when $when', async (row) => {
  const { written = `${MONDAY}T23:30`, opened = written, moments, kept } = row;
  const { rerender } = render(view(opened));
  rerender(view(written));
  await userEvent.click(screen.getByRole('button'));
  for (const { time, inFront } of moments) rerender(view(time, inFront));
  expect(note()).toBe(kept);
});

test('a press right after the return is kept', () => {
  const { rerender } = render(view(`${MONDAY}T23:30`));
  rerender(view(`${MONDAY}T23:40`, false));
  rerender(view(`${TUESDAY}T08:00`, true, 'הבוקר'));
  expect(note()).toBe('הבוקר');
});

// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { afterEach, expect, test } from 'vitest';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { useVisitState } from './use-visit-state';

afterEach(() => setFocused(true));

function Notes() {
  const [note, write] = useVisitState('');
  return (
    <button type="button" onClick={() => write('נשמר')}>
      {note || 'ריק'}
    </button>
  );
}

const MONDAY = '2026-03-02';
const TUESDAY = '2026-03-03';

type Moment = { day: string; inFront: boolean };

test.each<{ when: string; moments: Moment[]; note: string }>([
  { when: 'midnight passes', moments: [{ day: TUESDAY, inFront: true }], note: 'נשמר' },
  {
    when: 'the screen is returned to on the same day, and then midnight passes',
    moments: [
      { day: MONDAY, inFront: false },
      { day: MONDAY, inFront: true },
      { day: TUESDAY, inFront: true },
    ],
    note: 'נשמר',
  },
  {
    when: 'midnight passes behind another screen',
    moments: [
      { day: MONDAY, inFront: false },
      { day: TUESDAY, inFront: false },
    ],
    note: 'נשמר',
  },
  {
    when: 'the screen is returned to on the next day',
    moments: [
      { day: MONDAY, inFront: false },
      { day: TUESDAY, inFront: false },
      { day: TUESDAY, inFront: true },
    ],
    note: 'ריק',
  },
])('the state is "$note" when $when', async ({ moments, note }) => {
  const draw = (today: string) => (
    <TestApp app={{ today }}>
      <Notes />
    </TestApp>
  );
  const { rerender } = render(draw(MONDAY));
  await userEvent.click(screen.getByRole('button'));
  for (const { day, inFront } of moments) {
    setFocused(inFront);
    rerender(draw(day));
  }
  expect(screen.getByRole('button').textContent).toBe(note);
});

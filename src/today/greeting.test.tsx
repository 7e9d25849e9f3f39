// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { Greeting } from './greeting';

afterEach(() => setFocused(true));

test('the greeting follows the time of day on every return to the screen', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 17, 11, 59) });
  const { greetingMorning, greetingAfternoon, greetingEvening } = he.today;
  const { rerender } = render(<Greeting />, { wrapper: TestApp });
  expect(screen.getByText(greetingMorning)).toBeTruthy();

  const returnAt = (hour: number) => {
    setFocused(false);
    rerender(<Greeting />);
    vi.setSystemTime(new Date(2026, 11, 17, hour));
    setFocused(true);
    rerender(<Greeting />);
  };
  returnAt(12);
  expect(screen.getByText(greetingAfternoon)).toBeTruthy();
  returnAt(17);
  expect(screen.getByText(greetingEvening)).toBeTruthy();
});

// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { setFocused } from '@/testing/router';
import { Greeting } from './greeting';

afterEach(() => setFocused(true));

test('the greeting changes with the time of day while the screen is open', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 17, 11, 30) });
  const { greetingMorning, greetingAfternoon, greetingEvening } = he.today;
  render(<Greeting />, { wrapper: TestApp });
  const pass = (hours: number) => act(() => vi.advanceTimersByTime(hours * 3_600_000));

  expect(screen.getByText(greetingMorning)).toBeTruthy();
  pass(1);
  expect(screen.getByText(greetingAfternoon)).toBeTruthy();
  pass(5);
  expect(screen.getByText(greetingEvening)).toBeTruthy();
  pass(7);
  expect(screen.getByText(greetingMorning)).toBeTruthy();
});

test('the greeting is updated when returning from another tab', () => {
  vi.useFakeTimers({ now: new Date(2026, 11, 17, 11, 30) });
  const { rerender } = render(<Greeting />, { wrapper: TestApp });
  for (const isFocused of [false, true]) {
    setFocused(isFocused);
    vi.setSystemTime(new Date(2026, 11, 17, isFocused ? 18 : 12));
    rerender(<Greeting />);
  }
  expect(screen.getByText(he.today.greetingEvening)).toBeTruthy();
});

// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { Greeting } from './greeting';

afterEach(() => vi.useRealTimers());

test('the greeting follows the hours of a screen that stays open', () => {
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

// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import { OtherNightNotice } from './other-night-notice';

test('stays until it was seen when the night ended on a notification', () => {
  const { application } = phone();
  const isShown = () => screen.queryByText(he.sleep.otherNightStays) !== null;
  application.leave();
  render(<OtherNightNotice became="stays" />, { wrapper: TestApp });
  act(application.open);
  expect(isShown()).toBe(true);
  act(application.leave);
  act(application.open);
  expect(isShown()).toBe(false);
});

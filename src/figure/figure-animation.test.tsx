// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ThemeProvider } from '@/ui/theme';
import { FigureAnimation } from './figure-animation';
import { type Motion, poseAt, staticPose } from './motion';
import type { Pose } from './pose';

const raise: Motion = {
  loopMs: 4000,
  alternates: true,
  frames: [
    { at: 0, pose: {} },
    { at: 0.5, pose: { armLiftL: 98 } },
  ],
};

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

function show(motion: Motion, given: { paused?: boolean; reduceMotion?: boolean } = {}) {
  const figure = ({ paused, reduceMotion } = given) => (
    <ThemeProvider preference="light" reduceMotion={reduceMotion}>
      <FigureAnimation motion={motion} paused={paused} accessibilityLabel="הרמת יד" />
    </ThemeProvider>
  );
  const { container, rerender, unmount } = render(figure());
  return {
    outlines: () =>
      [...container.querySelectorAll('[role=img][aria-label] path')].map((path) =>
        path.getAttribute('d'),
      ),
    change: (next: typeof given) => rerender(figure(next)),
    unmount,
  };
}

const outlinesOf = (pose: Pose) => show({ loopMs: 1, frames: [{ at: 0, pose }] }).outlines();
const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));

test('moves through both cycles and begins again after a pause', () => {
  const figure = show(raise);
  const beginning = figure.outlines();
  pass(6000);
  const later = figure.outlines();
  figure.change({ paused: true });
  const still = figure.outlines();
  pass(3000);
  expect(figure.outlines()).toEqual(still);
  figure.change({});
  expect(figure.outlines()).toEqual(beginning);
  figure.unmount();
  expect(vi.getTimerCount()).toBe(0);

  expect(later).not.toEqual(beginning);
  expect(still).toEqual(outlinesOf(staticPose(raise)));
  expect(beginning).toEqual(outlinesOf(poseAt(raise, 0)));
});

test('holds its most telling pose for people who want less motion', () => {
  const figure = show(raise, { reduceMotion: true });
  pass(1000);
  const outlines = figure.outlines();
  figure.unmount();
  expect(outlines).toEqual(outlinesOf(staticPose(raise)));
});

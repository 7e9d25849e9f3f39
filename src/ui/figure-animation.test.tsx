// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { type Motion, poseAt, staticPose } from '@/figure/motion';
import type { Pose } from '@/figure/pose';
import { FigureAnimation } from './figure-animation';
import { ThemeProvider } from './theme';

/**
 * The arm is lifted at half of the 4000 ms loop, so a reading taken in mid-motion can differ from
 * the first one.
 */
const raise: Motion = {
  loopMs: 4000,
  alternates: true,
  frames: [
    { at: 0, pose: {} },
    { at: 0.5, pose: { armLiftL: 98 } },
  ],
};

beforeEach(() => {
  // Installed before anything is rendered, so the animation's clock moves only when `passMs`
  // advances it.
  vi.useFakeTimers();
});

type Props = { paused?: boolean; reduceMotion?: boolean };

/**
 * `outlines` queries the container on each call, so readings taken before and after a change can
 * be compared. `change` passes only the props it is given: `change({})` drops an earlier `paused`.
 */
function show(motion: Motion, initial: Props = {}) {
  const figure = ({ paused, reduceMotion }: Props) => (
    <ThemeProvider preference="light" reduceMotion={reduceMotion}>
      <FigureAnimation motion={motion} paused={paused} accessibilityLabel="הרמת יד" />
    </ThemeProvider>
  );
  const { container, rerender, unmount } = render(figure(initial));
  return {
    outlines: () =>
      [...container.querySelectorAll('[role=img][aria-label] path')].map((path) =>
        path.getAttribute('d'),
      ),
    change: (next: Props) => rerender(figure(next)),
    unmount,
  };
}

/**
 * With a single frame `FigureAnimation` holds still, which gives the expected path data for one
 * pose.
 */
const outlinesOf = (pose: Pose) => show({ loopMs: 1, frames: [{ at: 0, pose }] }).outlines();
/**
 * `act` lets React finish the updates that the timers cause before the outlines are read.
 */
const passMs = (ms: number) => act(() => vi.advanceTimersByTime(ms));

test('plays both cycles, stands still when paused, and then restarts', () => {
  const figure = show(raise);
  const beginning = figure.outlines();
  // One and a half loops of 4000 ms, so the reading falls within the second loop and not on its
  // boundary.
  passMs(6000);
  const later = figure.outlines();
  figure.change({ paused: true });
  const still = figure.outlines();
  passMs(3000);
  expect(figure.outlines()).toEqual(still);
  figure.change({});
  expect(figure.outlines()).toEqual(beginning);
  figure.unmount();
  // Counted right after unmounting, before `outlinesOf` mounts further figures.
  expect(vi.getTimerCount()).toBe(0);

  expect(later).not.toEqual(beginning);
  expect(still).toEqual(outlinesOf(staticPose(raise)));
  expect(beginning).toEqual(outlinesOf(poseAt(raise, 0)));
});

test('holds the static pose with reduced motion', () => {
  const figure = show(raise, { reduceMotion: true });
  passMs(1000);
  const outlines = figure.outlines();
  figure.unmount();
  expect(outlines).toEqual(outlinesOf(staticPose(raise)));
});

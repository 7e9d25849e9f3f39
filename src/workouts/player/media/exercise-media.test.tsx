// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { motionFor } from '@/figure/motions';
import { he } from '@/i18n/he';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import type { StudioAppearance } from '../../studio-appearance';
import { ExerciseMedia } from './exercise-media';

// jsdom implements neither.
HTMLMediaElement.prototype.play = vi.fn(async () => undefined);
HTMLMediaElement.prototype.pause = vi.fn();

const { exerciseMedia, exercisePhotograph } = he;

type MediaParams = {
  workoutId: string;
  appearance?: StudioAppearance;
  paused?: boolean;
  reduceMotion?: boolean;
};

const media = ({ workoutId, appearance, paused, reduceMotion = false }: MediaParams) => (
  <TestApp app={{ settings: { ...DEFAULT_SETTINGS, reduceMotion } }}>
    <ExerciseMedia
      exerciseId={workoutId}
      stepIndex={1}
      motion={motionFor(workoutId, 1)}
      {...{ appearance, paused }}
      accessibilityLabel="תנועה"
    />
  </TestApp>
);

const has = (testId: string) => screen.queryByTestId(testId) !== null;
const visible = () => ({
  photograph: has('exercise-realistic-photo'),
  clip: has('exercise-demo-video'),
  modes: screen.queryAllByRole('tab').map((tab) => tab.textContent),
  canPause: screen.queryByRole('button', { name: exerciseMedia.pause }) !== null,
});

const NOTHING = { photograph: false, clip: false, modes: [], canPause: false };
const CLIP = {
  ...NOTHING,
  clip: true,
  modes: [exerciseMedia.stillImage, exerciseMedia.video],
  canPause: true,
};

test.each<MediaParams & { title: string; expected: ReturnType<typeof visible>; caption: string }>([
  {
    title: 'shows the clip by default',
    workoutId: 'chair-core',
    expected: CLIP,
    caption: exerciseMedia.studioDemo,
  },
  {
    title: 'shows the clip when the workout has no photographs',
    workoutId: 'band-press',
    appearance: 'female',
    expected: CLIP,
    caption: exerciseMedia.studioDemo,
  },
  {
    title: 'prefers a photograph of the appearance',
    workoutId: 'chair-core',
    appearance: 'male',
    expected: {
      ...NOTHING,
      photograph: true,
      modes: [exercisePhotograph.movement, exercisePhotograph.photo],
    },
    caption: exercisePhotograph.caption,
  },
  {
    title: 'shows the poster alone with reduced motion',
    workoutId: 'chair-core',
    reduceMotion: true,
    expected: NOTHING,
    caption: exerciseMedia.still,
  },
  {
    title: 'shows the animated figure when there is no clip',
    workoutId: 'chair-shoulder-release',
    expected: { ...NOTHING, canPause: true },
    caption: exerciseMedia.animatedDemo,
  },
  {
    title: 'shows the photograph alone when there is no clip',
    workoutId: 'conditioning-burpees',
    appearance: 'female',
    expected: { ...NOTHING, photograph: true },
    caption: exercisePhotograph.caption,
  },
])('$title', ({ expected, caption, ...params }) => {
  render(media(params));
  expect(visible()).toEqual(expected);
  expect(screen.getByText(caption)).toBeTruthy();
});

test('renders nothing for a step with neither motion nor photograph', () => {
  const { container } = render(media({ workoutId: 'conditioning-burpees' }));
  expect(container.textContent).toBe('');
});

test('keeps the chosen mode per workout and appearance', () => {
  const { rerender } = render(media({ workoutId: 'chair-core', appearance: 'female' }));
  fireEvent.click(screen.getByText(exercisePhotograph.movement));
  expect(visible().clip).toBe(true);
  rerender(media({ workoutId: 'chair-core', appearance: 'male' }));
  expect(visible().photograph).toBe(true);
  rerender(media({ workoutId: 'chair-core', appearance: 'female' }));
  expect(visible().clip).toBe(true);
});

test('shows the poster until the clip has loaded, and again when it fails', () => {
  render(media({ workoutId: 'chair-core' }));
  const clip = screen.getByTestId('exercise-demo-video');
  expect(has('exercise-demo-poster')).toBe(true);
  fireEvent.loadedData(clip);
  expect(has('exercise-demo-poster')).toBe(false);
  fireEvent.error(clip);
  expect(has('exercise-demo-poster')).toBe(true);
  expect(screen.getByText(exerciseMedia.videoUnavailable)).toBeTruthy();
});

test('pauses the clip with the workout, and when the application leaves the foreground', () => {
  const { play, pause } = HTMLMediaElement.prototype;
  const { rerender } = render(media({ workoutId: 'chair-core', paused: true }));
  expect(play).not.toHaveBeenCalled();
  const button = screen.getByRole('button', { name: exerciseMedia.pause });
  expect(button).toHaveProperty('disabled', true);
  rerender(media({ workoutId: 'chair-core' }));
  expect(play).toHaveBeenCalledOnce();
  act(() => window.pretendPhone?.application.leave());
  expect(pause).toHaveBeenCalledTimes(2);
});

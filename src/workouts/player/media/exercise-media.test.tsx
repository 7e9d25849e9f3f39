// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { motionFor } from '@/figure/motions';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import type { StudioAppearance } from '../../studio-appearance';
import { ExerciseMedia } from './exercise-media';

// This document plays nothing.
HTMLMediaElement.prototype.play = vi.fn(async () => undefined);
HTMLMediaElement.prototype.pause = vi.fn();
beforeEach(() => vi.clearAllMocks());

type Shown = { of: string; appearance?: StudioAppearance; paused?: boolean; still?: boolean };

const mediaOf = ({ of, appearance, paused, still = false }: Shown) => (
  <TestApp app={{ settings: { ...DEFAULT_SETTINGS, reduceMotion: still } }}>
    <ExerciseMedia
      exerciseId={of}
      stepIndex={1}
      motion={motionFor(of, 1)}
      {...{ appearance, paused }}
      accessibilityLabel="תנועה"
    />
  </TestApp>
);

const has = (testId: string) => screen.queryByTestId(testId) !== null;
const seen = () => ({
  photo: has('exercise-realistic-photo'),
  clip: has('exercise-demo-video'),
  choice: screen.queryAllByRole('tab').map((tab) => tab.textContent),
  stops: screen.queryByRole('button', { name: 'עצירת ההדגמה' }) !== null,
});

const NOTHING = { photo: false, clip: false, choice: [], stops: false };
const CLIP = { ...NOTHING, clip: true, choice: ['תמונה', 'סרטון'], stops: true };

test.each<Shown & { shows: ReturnType<typeof seen>; caption: string }>([
  { of: 'chair-core', shows: CLIP, caption: 'הדמיית תנועה בתלת ממד' },
  { of: 'band-press', appearance: 'female', shows: CLIP, caption: 'הדמיית תנועה בתלת ממד' },
  {
    of: 'chair-core',
    appearance: 'male',
    shows: { ...NOTHING, photo: true, choice: ['לצפייה בתנועה', 'תמונה'] },
    caption: 'תמונה להמחשה · AI',
  },
  { of: 'chair-core', still: true, shows: NOTHING, caption: 'תנוחה לדוגמה' },
  {
    of: 'chair-shoulder-release',
    shows: { ...NOTHING, stops: true },
    caption: 'הדגמה מאוירת',
  },
  {
    of: 'conditioning-burpees',
    appearance: 'female',
    shows: { ...NOTHING, photo: true },
    caption: 'תמונה להמחשה · AI',
  },
])('a step of $of is shown to whom $appearance suits (still: $still)', (row) => {
  render(mediaOf(row));
  expect(seen()).toEqual(row.shows);
  expect(screen.getByText(row.caption)).toBeTruthy();
});

test('nothing is shown of a step without a clip or a motion to whom no person suits', () => {
  const { container } = render(mediaOf({ of: 'conditioning-burpees' }));
  expect(container.textContent).toBe('');
});

test('a choice holds for one workout and one appearance', () => {
  const { rerender } = render(mediaOf({ of: 'chair-core', appearance: 'female' }));
  fireEvent.click(screen.getByText('לצפייה בתנועה'));
  expect(seen().clip).toBe(true);
  rerender(mediaOf({ of: 'chair-core', appearance: 'male' }));
  expect(seen().photo).toBe(true);
  rerender(mediaOf({ of: 'chair-core', appearance: 'female' }));
  expect(seen().clip).toBe(true);
});

test('a clip is covered until it can be seen, and replaced when it cannot', () => {
  render(mediaOf({ of: 'chair-core' }));
  const clip = screen.getByTestId('exercise-demo-video');
  expect(has('exercise-demo-poster')).toBe(true);
  fireEvent.loadedData(clip);
  expect(has('exercise-demo-poster')).toBe(false);
  fireEvent.error(clip);
  expect(has('exercise-demo-poster')).toBe(true);
  expect(screen.getByText(/^הסרטון לא נטען/)).toBeTruthy();
});

test('a clip rests while the workout does, or nobody looks', () => {
  const { play } = HTMLMediaElement.prototype;
  const { rerender } = render(mediaOf({ of: 'chair-core', paused: true }));
  expect(play).not.toHaveBeenCalled();
  expect(screen.getByRole('button', { name: 'עצירת ההדגמה' })).toHaveProperty('disabled', true);
  rerender(mediaOf({ of: 'chair-core' }));
  expect(play).toHaveBeenCalledOnce();
  act(() => window.pretendPhone?.application.leave());
  expect(HTMLMediaElement.prototype.pause).toHaveBeenCalledTimes(2);
  act(() => window.pretendPhone?.application.open());
});

import { beforeEach, expect, test, vi } from 'vitest';
import { player } from '@/platform/player';
import { playNightAudio } from './night-playback';

vi.mock('@/platform/player', () => ({ player: { open: vi.fn() } }));

function openedSound() {
  let end = () => {};
  const sound = {
    play: vi.fn(async () => {}),
    pause: vi.fn(),
    seekTo: vi.fn(async () => {}),
    setVolume: vi.fn(),
    onEnd: (listener: () => void) => {
      end = listener;
      return () => {};
    },
    release: vi.fn(),
  };
  vi.mocked(player.open).mockResolvedValue(sound);
  return { ...sound, reachEnd: () => end() };
}

beforeEach(() => {
  vi.useFakeTimers();
});

test.each([
  { longestSeconds: 20, until: 20_000 },
  { longestSeconds: 0.2, until: 1000 },
])('stops after $until ms when limited to $longestSeconds s', async ({ longestSeconds, until }) => {
  const sound = openedSound();
  const onEnd = vi.fn();
  const playback = await playNightAudio('file:///a', { offsetSeconds: 30, longestSeconds, onEnd });
  expect(sound.seekTo).toHaveBeenCalledExactlyOnceWith(30);

  vi.advanceTimersByTime(until - 1);
  expect(onEnd).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  playback?.stop();
  expect(onEnd).toHaveBeenCalledOnce();
  expect(sound.release).toHaveBeenCalledOnce();
});

test('calls onEnd when the file ends by itself', async () => {
  const sound = openedSound();
  const onEnd = vi.fn();
  await playNightAudio('file:///a', { onEnd });
  sound.reachEnd();
  expect(onEnd).toHaveBeenCalledOnce();
  expect(sound.release).toHaveBeenCalledOnce();
});

test('returns null and releases the player when playback fails', async () => {
  const sound = openedSound();
  sound.play.mockRejectedValue(new Error('no'));
  expect(await playNightAudio('file:///a')).toBeNull();
  expect(sound.release).toHaveBeenCalledOnce();

  vi.mocked(player.open).mockRejectedValue(new Error('no file'));
  expect(await playNightAudio('file:///a')).toBeNull();
});

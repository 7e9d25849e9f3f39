/*
 * Checks that playing a night recording ends cleanly, whether it finishes, is stopped or fails.
 * The clip loader and the player are mocked and files live in memory, while the code that cuts and
 * deletes runs as it is. The tests therefore look at which files remain and how often the player
 * was released.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { player } from '@/platform/player';
import { phoneFiles } from '@/testing/memory-files';
import { playNightAudio } from './night-playback';

vi.mock('@/platform/audio-clips', () => ({ audioClips: { load: vi.fn() } }));
vi.mock('@/platform/files', () => import('@/testing/memory-files'));
vi.mock('@/platform/player', () => ({ player: { open: vi.fn() } }));

function openedSound() {
  // Replaced once playback registers its listener. `reachEnd` reads the variable when called, so
  // it reaches the listener that came after this object was made.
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

const recording = 'file:///phone/cache/Audio/night.aac';
const clip = 'file:///phone/documents/ovra-night-clips/part.m4a';
/**
 * Cut from 30 s to 30 + 20 = 50 s, which the first test expects in milliseconds.
 */
const part = { uri: recording, part: { offsetSeconds: 30, seconds: 20 } };
const extractAsync = vi.fn(async () => [phoneFiles.put(clip)]);

beforeEach(() => {
  phoneFiles.clear();
  phoneFiles.put(recording);
  vi.mocked(audioClips.load).mockResolvedValue({ extractAsync } as unknown as AudioClips);
});

test('plays a part of a recording from a file that it deletes afterwards', async () => {
  const sound = openedSound();
  const onEnd = vi.fn();
  const playback = await playNightAudio(part, onEnd);
  expect(extractAsync).toHaveBeenCalledExactlyOnceWith(recording, [30_000], [50_000]);
  expect(player.open).toHaveBeenCalledWith(clip);
  expect(phoneFiles.addresses()).toEqual([recording, clip]);

  // The end and a later stop run the same function, so the release and `onEnd` must still happen
  // once.
  sound.reachEnd();
  playback?.stop();
  expect(onEnd).toHaveBeenCalledOnce();
  expect(sound.release).toHaveBeenCalledOnce();
  // Playback doesn't wait for the deletion, so the file may vanish a little later.
  await vi.waitFor(() => expect(phoneFiles.addresses()).toEqual([recording]));
});

test('returns null when playback fails, and leaves no player and no file behind', async () => {
  const sound = openedSound();
  sound.play.mockRejectedValue(new Error('no'));
  expect(await playNightAudio(part, () => {})).toBeNull();
  expect(sound.release).toHaveBeenCalledOnce();
  await vi.waitFor(() => expect(phoneFiles.addresses()).toEqual([recording]));

  // Without a part, nothing is cut, and the failure comes from opening the file itself.
  vi.mocked(player.open).mockRejectedValue(new Error('no file'));
  expect(await playNightAudio({ uri: recording }, () => {})).toBeNull();
  vi.mocked(audioClips.load).mockResolvedValue(null);
  expect(await playNightAudio(part, () => {})).toBeNull();
});

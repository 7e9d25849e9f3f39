/*
 * Checks which parts of a night recording are chosen for clips, and how the cut files are matched
 * to their events. The native module is replaced by a stub whose extractAsync each test supplies,
 * and the phone's files live in memory and are cleared before each test. Failed, short or late
 * answers must leave null for every event.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { HOUR_MS } from '@/platform/time-units';
import { phoneFiles } from '@/testing/memory-files';
import { extractNightEventClips, selectNightClipWindows } from './clip-extraction';
import type { NightSoundEvent } from './night-audio';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));
vi.mock('@/platform/audio-clips', () => ({ audioClips: { load: vi.fn() } }));

const sound = (
  startSecond: number,
  seconds = 1,
  kind: NightSoundEvent['kind'] = 'snore',
  confidence = 0.7,
) => ({
  kind,
  startT: startSecond * 1000,
  endT: (startSecond + seconds) * 1000,
  peakDb: -30,
  confidence,
});

// A window runs from 3 seconds before a sound to 7 after it: a sound from 100 to 101 gives 97-108.
// It is cut at 0, at 30 seconds of length and at the end of the hour. The neighbours' windows,
// 7-18 and 47-58, are only 29 seconds apart, so one must give way.
test.each([
  { around: 'a snore', events: [sound(100)], clips: ['97-108'] },
  { around: 'the first sound', events: [sound(1)], clips: ['0-9'] },
  { around: 'a long one', events: [sound(100, 60)], clips: ['97-127'] },
  { around: 'the last one', events: [sound(3598)], clips: ['3595-3600'] },
  {
    around: 'the more confident of two neighbours',
    events: [sound(10), sound(50, 1, 'snore', 0.8)],
    clips: ['47-58'],
  },
  {
    around: 'the longer of two equally sure neighbours',
    events: [sound(10), sound(50, 2)],
    clips: ['47-59'],
  },
  {
    around: 'speech rather than noise',
    events: [sound(10, 1, 'noise', 0.9), sound(50, 1, 'speech', 0)],
    clips: ['47-58'],
  },
  {
    around: 'both of two distant sounds',
    events: [sound(200), sound(100)],
    clips: ['97-108', '197-208'],
  },
  { around: 'nothing without length', events: [sound(100, 0), sound(4000)], clips: [] },
])('selects windows around $around', ({ events, clips }) => {
  expect(
    selectNightClipWindows(events, HOUR_MS).map(
      ({ startMs, endMs }) => `${startMs / 1000}-${endMs / 1000}`,
    ),
  ).toEqual(clips);
});

test('selects the 24 most confident of many sounds', () => {
  // Windows 100 seconds apart never crowd each other out, so only the limit of 24 decides: the six
  // least confident, 0 to 5, are dropped.
  const events = Array.from({ length: 30 }, (_, index) =>
    sound(index * 100, 1, 'snore', 0.5 + index / 100),
  );
  expect(selectNightClipWindows(events, HOUR_MS).map(({ eventIndex }) => eventIndex)).toEqual(
    Array.from({ length: 24 }, (_, index) => index + 6),
  );
});

const recording = 'file:///phone/cache/Audio/night.m4a';
const clip = (digit: number) =>
  `file:///phone/documents/ovra-night-clips/${String(digit).repeat(36)}.m4a`;
/**
 * Out of order on purpose: windows are cut by time, so the sound at 100 gets the first clip and
 * the one at 300 the second. The sound at 130 is too close to the one at 100 and gets none.
 */
const events = [sound(300), sound(100), sound(130)];

const stubExtraction = (extractAsync: AudioClips['extractAsync']) =>
  vi.mocked(audioClips.load).mockResolvedValue({ extractAsync } as AudioClips);

beforeEach(phoneFiles.clear);

test('returns each clip at the index of its event', async () => {
  stubExtraction(async (_, starts) => starts.map((_, index) => clip(index)));
  expect(await extractNightEventClips(recording, events, HOUR_MS)).toEqual([
    clip(1),
    clip(0),
    null,
  ]);
});

test.each([
  { when: 'the module fails', cut: () => Promise.reject(new Error('no room')), why: 'no room' },
  { when: 'the module cuts too few', cut: async () => [clip(0)], why: 'invalid paths' },
  {
    when: 'the module returns no file addresses',
    // One address without the file scheme makes the whole list count as empty.
    cut: async () => ['clip-1', 'clip-2'],
    why: 'invalid paths',
  },
])('returns no clips when $when', async ({ cut, why }) => {
  stubExtraction(cut);
  expect(await extractNightEventClips(recording, events, HOUR_MS)).toEqual([null, null, null]);
  const strictly = extractNightEventClips(recording, events, HOUR_MS, { strict: true });
  await expect(strictly).rejects.toThrow(why);
});

test('deletes clips that arrive after the timeout, and no other file', async () => {
  vi.useFakeTimers();
  const cut = Promise.withResolvers<string[]>();
  stubExtraction(() => cut.promise);
  for (const address of [recording, clip(0), clip(1)]) phoneFiles.put(address);
  const clips = extractNightEventClips(recording, events, HOUR_MS);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await clips).toEqual([null, null, null]);

  // The late answer also names the recording itself, which must survive. The second clip stays
  // because the answer does not name it.
  cut.resolve([clip(0), recording]);
  await vi.advanceTimersByTimeAsync(0);
  expect(phoneFiles.addresses()).toEqual([recording, clip(1)]);
});

test('returns no clips in a build without the module', async () => {
  vi.mocked(audioClips.load).mockResolvedValue(null);
  expect(await extractNightEventClips(recording, events, HOUR_MS)).toEqual([null, null, null]);
});

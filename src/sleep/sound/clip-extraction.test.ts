import { beforeEach, expect, test, vi } from 'vitest';
import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { phoneFiles } from '@/testing/memory-files';
import { extractNightEventClips, selectNightClipWindows } from './clip-extraction';
import type { NightSoundEvent } from './night-audio';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));
vi.mock('@/platform/audio-clips', () => ({ audioClips: { load: vi.fn() } }));

const HOUR_MS = 3_600_000;

const heard = (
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

test.each([
  { around: 'a snore', events: [heard(100)], clips: ['97-108'] },
  { around: 'the first sound', events: [heard(1)], clips: ['0-9'] },
  { around: 'a long one', events: [heard(100, 60)], clips: ['97-127'] },
  { around: 'the last one', events: [heard(3598)], clips: ['3595-3600'] },
  {
    around: 'the surer of two neighbours',
    events: [heard(10), heard(50, 1, 'snore', 0.8)],
    clips: ['47-58'],
  },
  {
    around: 'the more telling of two',
    events: [heard(10, 1, 'noise', 0.9), heard(50, 1, 'speech', 0)],
    clips: ['47-58'],
  },
  {
    around: 'both where they are far apart',
    events: [heard(200), heard(100)],
    clips: ['97-108', '197-208'],
  },
  { around: 'nothing without length', events: [heard(100, 0), heard(4000)], clips: [] },
])('clips are cut around $around', ({ events, clips }) => {
  expect(
    selectNightClipWindows(events, HOUR_MS).map(
      ({ startMs, endMs }) => `${startMs / 1000}-${endMs / 1000}`,
    ),
  ).toEqual(clips);
});

test('of many sounds the surest are cut', () => {
  const events = Array.from({ length: 30 }, (_, index) =>
    heard(index * 100, 1, 'snore', 0.5 + index / 100),
  );
  expect(selectNightClipWindows(events, HOUR_MS).map(({ eventIndex }) => eventIndex)).toEqual(
    Array.from({ length: 24 }, (_, index) => index + 6),
  );
});

const recording = 'file:///phone/cache/Audio/night.m4a';
const clip = (digit: number) =>
  `file:///phone/documents/ovra-night-clips/${String(digit).repeat(36)}.m4a`;
const events = [heard(300), heard(100), heard(130)];

const phoneCuts = (extractAsync: AudioClips['extractAsync']) =>
  vi.mocked(audioClips.load).mockResolvedValue({ extractAsync } as AudioClips);

beforeEach(phoneFiles.clear);

test('each clip goes to its sound', async () => {
  phoneCuts(async (_, starts) => starts.map((_, index) => clip(index)));
  expect(await extractNightEventClips(recording, events, HOUR_MS)).toEqual([
    clip(1),
    clip(0),
    null,
  ]);
});

test.each([
  { phone: 'cannot cut', cut: () => Promise.reject(new Error('no room')), why: 'no room' },
  { phone: 'cuts too few', cut: async () => [clip(0)], why: 'invalid paths' },
  { phone: 'names no files', cut: async () => ['clip-1', 'clip-2'], why: 'invalid paths' },
])('a night has no clips when the phone $phone', async ({ cut, why }) => {
  phoneCuts(cut);
  expect(await extractNightEventClips(recording, events, HOUR_MS)).toEqual([null, null, null]);
  const strictly = extractNightEventClips(recording, events, HOUR_MS, { strict: true });
  await expect(strictly).rejects.toThrow(why);
});

test('clips that come too late are deleted, and nothing else', async () => {
  vi.useFakeTimers();
  const cut = Promise.withResolvers<string[]>();
  phoneCuts(() => cut.promise);
  for (const address of [recording, clip(0), clip(1)]) phoneFiles.put(address);
  const clips = extractNightEventClips(recording, events, HOUR_MS);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await clips).toEqual([null, null, null]);

  cut.resolve([clip(0), recording]);
  await vi.advanceTimersByTimeAsync(0);
  vi.useRealTimers();
  expect(phoneFiles.addresses()).toEqual([recording, clip(1)]);
});

test('a build without the module cuts nothing', async () => {
  vi.mocked(audioClips.load).mockResolvedValue(null);
  expect(await extractNightEventClips(recording, events, HOUR_MS)).toEqual([null, null, null]);
});

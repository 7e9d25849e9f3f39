import { expect, test, vi } from 'vitest';
import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { analyzeRecordedNightReport, recordedAudioDuration } from './recorded-audio';

vi.mock('@/platform/audio-clips', () => ({ audioClips: { load: vi.fn() } }));

const phoneHas = (module: Partial<AudioClips> | null) =>
  vi.mocked(audioClips.load).mockResolvedValue(module as AudioClips | null);

test.each([
  { phone: 'knows it', answer: async () => 28_800_000, duration: 28_800_000 },
  { phone: 'says longer than any night', answer: async () => 57_600_001, duration: null },
  { phone: 'says nothing', answer: async () => 0, duration: null },
  { phone: 'cannot read the file', answer: () => Promise.reject(new Error('no')), duration: null },
])('a recording lasts $duration when the phone $phone', async ({ answer, duration }) => {
  phoneHas({ durationAsync: answer });
  expect(await recordedAudioDuration('file:///night.m4a')).toBe(duration);
});

test('a build without the module hears nothing again', async () => {
  phoneHas(null);
  expect(await recordedAudioDuration('file:///night.m4a')).toBeNull();
  expect(await analyzeRecordedNightReport('file:///night.m4a', 60_000)).toBeNull();
});

test('a night has one deadline for all of its recordings', async () => {
  const meterAsync = vi.fn(async () => [0, -50]);
  phoneHas({ meterAsync });
  expect(await analyzeRecordedNightReport('file:///night.m4a', 60_000, Date.now() - 1)).toBeNull();
  expect(meterAsync).not.toHaveBeenCalled();
});

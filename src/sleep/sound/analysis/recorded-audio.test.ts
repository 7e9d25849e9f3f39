import { expect, test, vi } from 'vitest';
import { audioClips } from '@/platform/audio-clips';
import type { AudioClips } from '@/platform/audio-clips/types';
import { analyzeRecordedNightReport, recordedAudioDuration } from './recorded-audio';

vi.mock('@/platform/audio-clips', () => ({ audioClips: { load: vi.fn() } }));

const stubModule = (module: Partial<AudioClips> | null) =>
  vi.mocked(audioClips.load).mockResolvedValue(module as AudioClips | null);

// Only a number above 0 and up to 16 h (57,600,000 ms) counts as a duration. A rejected call is
// logged and ends as null too, so callers need no error handling.
test.each([
  { when: 'the module answers it', answer: async () => 28_800_000, duration: 28_800_000 },
  { when: 'the answer is longer than any night', answer: async () => 57_600_001, duration: null },
  { when: 'the answer is 0', answer: async () => 0, duration: null },
  {
    when: 'the file cannot be read',
    answer: () => Promise.reject(new Error('no')),
    duration: null,
  },
])('gives the duration $duration when $when', async ({ answer, duration }) => {
  stubModule({ durationAsync: answer });
  expect(await recordedAudioDuration('file:///night.m4a')).toBe(duration);
});

// Loading then resolves to null instead of failing, which both functions must turn into null.
test('gives no duration and no report in a build without the module', async () => {
  stubModule(null);
  expect(await recordedAudioDuration('file:///night.m4a')).toBeNull();
  expect(await analyzeRecordedNightReport('file:///night.m4a', 60_000)).toBeNull();
});

/*
 * Checks that recording is on by default, that turning it off is remembered, and that one owner's
 * choice doesn't affect another's.
 */
import { expect, test } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { readSleepSoundPreference, saveSleepSoundPreference } from './sound-preference';

test('is on until the owner turns it off', async () => {
  const store = new MemoryStore();
  expect(await readSleepSoundPreference(store, 'dana')).toBe(true);
  await saveSleepSoundPreference(store, 'dana', false);
  expect(await readSleepSoundPreference(store, 'dana')).toBe(false);
  expect(await readSleepSoundPreference(store, 'noa')).toBe(true);
});

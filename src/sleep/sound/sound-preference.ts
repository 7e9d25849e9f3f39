/*
 * Stores for each owner whether nights are recorded, as the text "on" or "off".
 */
import { z } from 'zod';
import { sleepSoundPreferenceKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';

const soundPreference = ownerRecord(sleepSoundPreferenceKey, z.string(), 'text');

/** Whether nights are recorded; `fallback` applies until the owner chooses. */
export async function readSleepSoundPreference(
  store: Store,
  ownerId: string,
  fallback = true,
): Promise<boolean> {
  const choice = await readRecord(store, soundPreference(ownerId));
  // The fallback covers only a missing record: stored text other than "on" counts as off.
  return choice === null ? fallback : choice === 'on';
}

/**
 * Writes "off" too instead of removing the record, so that a refusal isn't mistaken for no choice.
 */
export async function saveSleepSoundPreference(
  store: Store,
  ownerId: string,
  isOn: boolean,
): Promise<void> {
  await changeRecord(store, soundPreference(ownerId), () => (isOn ? 'on' : 'off'));
}

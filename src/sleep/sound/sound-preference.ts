import { z } from 'zod';
import { sleepSoundPreferenceKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';

const soundPreference = ownerRecord(sleepSoundPreferenceKey, z.string(), 'text');

/** Whether nights are recorded: yes, until the owner chooses. */
export async function readSleepSoundPreference(store: Store, ownerId: string): Promise<boolean> {
  return ((await readRecord(store, soundPreference(ownerId))) ?? 'on') === 'on';
}

export async function saveSleepSoundPreference(
  store: Store,
  ownerId: string,
  isOn: boolean,
): Promise<void> {
  await changeRecord(store, soundPreference(ownerId), () => (isOn ? 'on' : 'off'));
}

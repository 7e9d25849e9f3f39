import { useEffect, useState } from 'react';
import type { OwnerScope } from '@/screen/owner-scope';
import { useAction } from '@/screen/use-action';
import { readSleepSoundPreference, saveSleepSoundPreference } from '../sound/sound-preference';

/** Whether the owner wants their nights recorded. */
export function useSoundChoice({ store, ownerId, ready }: OwnerScope) {
  /** Null until it was read: what could not be read is never written over. */
  const [isOn, setOn] = useState<boolean | null>(null);
  const { run: read, ...reading } = useAction(async () =>
    setOn(await readSleepSoundPreference(store, ownerId)),
  );
  const { run: save, ...saving } = useAction((on: boolean) =>
    saveSleepSoundPreference(store, ownerId, on),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: it is read once
  useEffect(() => {
    if (ready) void read();
  }, [ready]);

  const change = async (on: boolean) => {
    if (isOn === null || saving.running) return;
    setOn(on);
    await save(on);
  };
  return {
    isOn,
    isSaving: saving.running !== null,
    hasFailed: reading.failure !== null || saving.failure !== null,
    change,
    retry: () => (isOn === null ? read() : save(isOn)),
  };
}

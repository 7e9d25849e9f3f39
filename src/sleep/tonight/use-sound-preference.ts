import { useEffect, useState } from 'react';
import type { OwnerScope } from '@/screen/owner-scope';
import { useAction } from '@/screen/use-action';
import { readSleepSoundPreference, saveSleepSoundPreference } from '../sound/sound-preference';

/** Whether the owner wants their nights recorded. */
export function useSoundPreference({ store, ownerId, ready }: OwnerScope) {
  /** Null until it was read: what could not be read is never written over. */
  const [isOn, setOn] = useState<boolean | null>(null);
  // Until it works: without another try nobody could start a night.
  const [hasFailed, setFailed] = useState(false);
  const tell = async (work: Promise<void>) => {
    setFailed(false);
    await work.catch(() => setFailed(true));
  };
  const { run: read } = useAction(() => tell(readSleepSoundPreference(store, ownerId).then(setOn)));
  const { run: save, running: saving } = useAction((on: boolean) =>
    tell(saveSleepSoundPreference(store, ownerId, on)),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: it is read once
  useEffect(() => {
    if (ready) void read();
  }, [ready]);

  const change = async (on: boolean) => {
    if (isOn === null || saving) return;
    setOn(on);
    await save(on);
  };
  return {
    isOn,
    isSaving: saving !== null,
    hasFailed,
    change,
    retry: () => (isOn === null ? read() : save(isOn)),
  };
}

import { useEffect, useState } from 'react';
import type { OwnerScope } from '@/screen/owner-scope';
import { useAction } from '@/screen/use-action';
import { readSleepSoundPreference, saveSleepSoundPreference } from '../sound/sound-preference';

/** The owner's choice whether nights are recorded. */
export function useSoundPreference({ store, ownerId, isEnabled }: OwnerScope) {
  /** null until it was read, and cannot be changed before. */
  const [isOn, setOn] = useState<boolean | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const track = async (work: Promise<void>) => {
    setFailed(false);
    await work.catch(() => setFailed(true));
  };
  const { run: read } = useAction(() =>
    track(readSleepSoundPreference(store, ownerId).then(setOn)),
  );
  const { run: save, running: saving } = useAction((on: boolean) =>
    track(saveSleepSoundPreference(store, ownerId, on)),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: read once
  useEffect(() => {
    if (isEnabled) void read();
  }, [isEnabled]);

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

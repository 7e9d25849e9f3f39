import { useEffect, useState } from 'react';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { createNightControl } from './night-control';
import { NOTHING_KNOWN } from './tonight';
import { useSoundChoice } from './use-sound-choice';

/** The owner's night: it is measured, and rings, whichever screen is shown. */
export function useTonight(scope: OwnerScope) {
  const { store, ownerId, isOpen, ready, isDemo, version } = scope;
  const now = useLatest(scope);
  const [tonight, show] = useState(NOTHING_KNOWN);
  const [control] = useState(() => createNightControl({ store, ownerId, isOpen, now, show }));
  const sound = useSoundChoice(scope);
  const sleeps = ready && !isDemo;

  useEffect(() => (sleeps ? control.open() : undefined), [sleeps, control]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: with the record, the night may be gone
  useEffect(() => {
    if (sleeps) void control.look();
  }, [sleeps, control, version]);

  const { night, ringing, snoozed, working } = tonight;
  const isEnding = working === 'finish' || working === 'cancel';
  useEffect(() => {
    if (!night || ringing || isEnding) return undefined;
    return control.watchAlarm(night, snoozed);
  }, [control, night, ringing, isEnding, snoozed]);

  const { open: _, watchAlarm: __, ...forScreens } = control;
  return { ...tonight, ...forScreens, sound, start: () => control.start(sound.isOn === true) };
}

export type TonightState = ReturnType<typeof useTonight>;

import { useEffect, useState } from 'react';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { createNightControl } from './night-control';
import { INITIAL_TONIGHT } from './tonight';
import { useSoundPreference } from './use-sound-preference';

/** The current night. It is measured, and its alarm rings, whichever screen is open. */
export function useTonight(scope: OwnerScope) {
  const { store, ownerId, isEnabled, isDemo, version } = scope;
  const latestScope = useLatest(scope);
  const [tonight, setTonight] = useState(INITIAL_TONIGHT);
  const [control] = useState(() =>
    createNightControl({ store, ownerId, scope: latestScope, show: setTonight }),
  );
  const sound = useSoundPreference(scope);
  const hasNights = isEnabled && !isDemo;

  useEffect(() => (hasNights ? control.connect() : undefined), [hasNights, control]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: read again after every write to the record
  useEffect(() => {
    if (hasNights) void control.actions.refresh();
  }, [hasNights, control, version]);

  const { night, ringing, snoozed, working } = tonight;
  const isEnding = working === 'finish' || working === 'cancel';
  useEffect(() => {
    if (!night || isEnding) return undefined;
    return control.ringWhenDue(night, { ringing, snoozed });
  }, [control, night, ringing, isEnding, snoozed]);

  const start = () => control.actions.start(sound.isOn === true);
  return { ...tonight, ...control.actions, start, sound };
}

export type TonightState = ReturnType<typeof useTonight>;

import { oneAtATime } from '@/platform/in-turn';
import { readPendingNightFinalization } from '../sound/finalization-queue';
import { processPendingNightFinalization } from '../sound/process-night';
import type { NightPorts, TonightControl } from './tonight-state';

/** Hears the recordings of stored nights again, however long that takes. */
export function createListening(
  { store, ownerId, isOpen }: NightPorts,
  { update }: TonightControl,
) {
  const inTurn = oneAtATime();
  return () =>
    inTurn(async () => {
      try {
        while (isOpen() && (await readPendingNightFinalization(store, ownerId))) {
          update({ listening: 'runs' });
          await processPendingNightFinalization(store, ownerId, isOpen);
        }
        update({ listening: null });
      } catch {
        update({ listening: 'failed' });
      }
    });
}

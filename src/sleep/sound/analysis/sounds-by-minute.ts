import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import type { NightSoundEvent } from '../night-audio';

/**
 * Merges sounds of the same kind that start in the same minute into one with their total length. A
 * loud snorer has 6,000 in a night, which would take more space than the rest of its data.
 */
export function soundsByMinute(events: readonly NightSoundEvent[]): NightSoundEvent[] {
  const sounds = new Map<string, NightSoundEvent>();
  for (const event of events) {
    const minute = `${event.kind} ${Math.floor(event.startT / EPOCH_MS)}`;
    const first = sounds.get(minute);
    if (!first) {
      sounds.set(minute, { ...event });
      continue;
    }
    first.endT += event.endT - event.startT;
    first.peakDb = Math.max(first.peakDb, event.peakDb);
    first.confidence = Math.max(first.confidence, event.confidence);
  }
  return [...sounds.values()];
}

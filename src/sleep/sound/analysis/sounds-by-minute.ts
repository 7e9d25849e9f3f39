import { EPOCH_MS } from '@/sleep/measure/activity-epochs';
import type { NightSoundEvent } from '../night-audio';

/**
 * Whoever snores does so thousands of times a night, which would take more room than all else that
 * is known of it. What is heard again and again within a minute is told as one sound, which is as
 * long as all of them together.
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

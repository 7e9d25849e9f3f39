import { minuteOf } from '@/sleep/measure/observed-motion';
import type { NightSoundEvent } from '../night-audio';

/** Merges sounds of one kind into one with their total length. */
function merge(sounds: readonly [NightSoundEvent, ...NightSoundEvent[]]): NightSoundEvent {
  const [first] = sounds;
  return {
    ...first,
    endT: sounds.reduce((end, { startT, endT }) => end + endT - startT, first.startT),
    peakDb: Math.max(...sounds.map(({ peakDb }) => peakDb)),
    confidence: Math.max(...sounds.map(({ confidence }) => confidence)),
  };
}

/**
 * Of more than three sounds of one kind in a minute, merges those between the first and the last. A
 * loud snorer has 6,000 in a night, which would take more space than the rest of its data.
 */
export function soundsByMinute(
  events: readonly NightSoundEvent[],
  recordingStartedAt: number,
): NightSoundEvent[] {
  const minutes = new Map<string, NightSoundEvent[]>();
  for (const event of events) {
    const minute = `${event.kind} ${minuteOf(recordingStartedAt + event.startT)}`;
    const sounds = minutes.get(minute);
    if (sounds) sounds.push(event);
    else minutes.set(minute, [event]);
  }
  return [...minutes.values()].flatMap((sounds) => {
    const [first, second, ...others] = sounds;
    const last = others.pop();
    if (!first || !second || !last || others.length === 0) return sounds;
    return [first, merge([second, ...others]), last];
  });
}

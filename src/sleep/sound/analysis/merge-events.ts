import type { NightSoundEvent } from '../night-audio';
import type { RecordedNightReport } from './metered-recording';

type Range = RecordedNightReport['analyzedRanges'][number];

/** What of a sound lies before a range, and what after it. */
function outside(event: NightSoundEvent, { startMs, endMs }: Range): NightSoundEvent[] {
  return [
    { ...event, endT: Math.min(event.endT, startMs) },
    { ...event, startT: Math.max(event.startT, endMs) },
  ].filter(({ startT, endT }) => startT < endT);
}

/** Sounds of one kind that overlap or touch become one, as loud and as sure as either. */
function joined(events: readonly NightSoundEvent[]): NightSoundEvent[] {
  const merged: NightSoundEvent[] = [];
  for (const event of [...events].sort((a, b) => a.startT - b.startT)) {
    const last = merged.at(-1);
    if (last && event.startT <= last.endT) {
      last.endT = Math.max(last.endT, event.endT);
      last.peakDb = Math.max(last.peakDb, event.peakDb);
      last.confidence = Math.max(last.confidence, event.confidence);
    } else merged.push({ ...event });
  }
  return merged;
}

/** What was heard live counts only where the recording could not be heard again. */
export function mergeRecordedNightEvents(
  live: readonly NightSoundEvent[],
  report: RecordedNightReport,
): NightSoundEvent[] {
  if (report.status === 'complete') return report.events;
  const unheard = report.analyzedRanges.reduce(
    (events, range) => events.flatMap((event) => outside(event, range)),
    live.filter(({ startT, endT }) => startT < endT),
  );
  const all = [...report.events, ...unheard];
  return (['snore', 'speech', 'noise'] as const)
    .flatMap((kind) => joined(all.filter((event) => event.kind === kind)))
    .sort((a, b) => a.startT - b.startT);
}

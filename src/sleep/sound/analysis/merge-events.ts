import type { NightSoundEvent } from '../night-audio';
import type { RecordedNightReport } from './metered-recording';

type Range = RecordedNightReport['analyzedRanges'][number];

/** The parts of a sound before and after a range. */
function outside(event: NightSoundEvent, { startMs, endMs }: Range): NightSoundEvent[] {
  return [
    { ...event, endT: Math.min(event.endT, startMs) },
    { ...event, startT: Math.max(event.startT, endMs) },
  ].filter(({ startT, endT }) => startT < endT);
}

/** Merges overlapping and touching sounds of one kind, with the higher loudness and confidence. */
function mergeOverlapping(events: readonly NightSoundEvent[]): NightSoundEvent[] {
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

/** Live events count only where the recording could not be analyzed. */
export function mergeRecordedNightEvents(
  live: readonly NightSoundEvent[],
  report: RecordedNightReport,
): NightSoundEvent[] {
  if (report.status === 'complete') return report.events;
  const liveElsewhere = report.analyzedRanges.reduce(
    (events, range) => events.flatMap((event) => outside(event, range)),
    live.filter(({ startT, endT }) => startT < endT),
  );
  const all = [...report.events, ...liveElsewhere];
  return (['snore', 'speech', 'noise'] as const)
    .flatMap((kind) => mergeOverlapping(all.filter((event) => event.kind === kind)))
    .sort((a, b) => a.startT - b.startT);
}

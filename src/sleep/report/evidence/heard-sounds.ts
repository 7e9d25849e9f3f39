import { clip, type Interval, lengthOf, union } from '@/sleep/intervals';
import type { DateKey } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';

type Night = { ownerId: string; date: DateKey };

const isOf = (night: Night) => (row: Night) =>
  row.ownerId === night.ownerId && row.date === night.date;

export type SoundRow = Night & Pick<NightSoundRow, 'kind' | 'startAt' | 'endAt' | 'confidence'>;
export type RecordingRow = Night & Pick<SleepRecordingRow, 'startedAt' | 'endedAt'>;

/** The kinds of sounds to look for, each with its least confidence. */
const WANTED = {
  snores: { kinds: ['snore'], confidence: 0.5 },
  /** Snores that count as a sign of rest. */
  clearSnores: { kinds: ['snore'], confidence: 0.75 },
  otherSounds: { kinds: ['speech', 'noise'], confidence: 0 },
};

/** Where in the span such sounds were heard. */
export function heardSounds(
  rows: readonly SoundRow[],
  night: Night,
  span: Interval,
  wanted: keyof typeof WANTED,
): Interval[] {
  const { kinds, confidence: least } = WANTED[wanted];
  const isWanted = ({ kind, confidence }: SoundRow) =>
    kinds.includes(kind) && confidence >= least && confidence <= 1;
  const heard = rows.filter((row) => isWanted(row) && isOf(night)(row));
  return union(
    clip(
      heard.map(({ startAt, endAt }) => ({ startT: Date.parse(startAt), endT: Date.parse(endAt) })),
      span,
    ),
  );
}

/**
 * The recorded time within the span. The length of a recording that ends at its start is unknown: it
 * may have recorded until the end of the span.
 */
export function recordedParts(rows: readonly RecordingRow[], night: Night, span: Interval) {
  const recordings = rows.filter(isOf(night)).map(({ startedAt, endedAt }) => ({
    startT: Date.parse(startedAt),
    endT: Date.parse(endedAt),
  }));
  const openEnded = recordings
    .filter((recording) => lengthOf(recording) === 0)
    .map(({ startT }) => ({ startT, endT: span.endT }));
  return { recorded: clip(recordings, span), perhapsRecorded: clip(openEnded, span) };
}

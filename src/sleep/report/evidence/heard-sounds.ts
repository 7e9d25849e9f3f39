import { clip, type Interval, lengthOf } from '@/sleep/intervals';
import type { DateKey } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';

type Night = { ownerId: string; date: DateKey };

const isOf = (night: Night) => (row: Night) =>
  row.ownerId === night.ownerId && row.date === night.date;

export type SoundRow = Night & Pick<NightSoundRow, 'kind' | 'startAt' | 'endAt' | 'confidence'>;
export type RecordingRow = Night & Pick<SleepRecordingRow, 'startedAt' | 'endedAt'>;

const MIN_CONFIDENCE = new Map([
  ['snore', 0.5],
  ['speech', 0],
  ['noise', 0],
]);
/** The least confidence of a snore that counts as a sign of rest. */
const MIN_CONFIDENCE_FOR_REST = 0.75;

/** The sounds of the night within the span, without those of low confidence. */
export function heardSounds(rows: readonly SoundRow[], night: Night, span: Interval) {
  const sounds = rows.filter(isOf(night)).filter(({ kind, confidence }) => {
    const least = MIN_CONFIDENCE.get(kind);
    return least !== undefined && confidence >= least && confidence <= 1;
  });
  const partsOf = (wanted: readonly SoundRow[]) =>
    clip(
      wanted.map(({ startAt, endAt }) => ({
        startT: Date.parse(startAt),
        endT: Date.parse(endAt),
      })),
      span,
    );
  const snores = sounds.filter(({ kind }) => kind === 'snore');
  return {
    snores: partsOf(snores),
    clearSnores: partsOf(snores.filter(({ confidence }) => confidence >= MIN_CONFIDENCE_FOR_REST)),
    otherSounds: partsOf(sounds.filter(({ kind }) => kind !== 'snore')),
  };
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

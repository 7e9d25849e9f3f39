/*
 * Turns the recordings of one finished night into sounds, clips, breathing windows and a summary
 * of what could be analyzed. Recordings are handled one after another: each is measured, its
 * loudness is merged with the sounds heard live, and clips are cut for the outcome. Times count
 * from the start of a recording until they are converted to instants for the windows and ranges of
 * the night. The clip files belong to the caller once the result is returned; if the work fails or
 * is cancelled before, they are deleted here.
 */
import { MINUTE_MS } from '@/platform/time-units';
import type { RecordingSegment } from '@/sleep/active-night/active-night-record';
import { clip, type Interval } from '@/sleep/intervals';
import { extractNightEventClips } from '../clip-extraction';
import type { AcousticRhythmWindow, NightAudioAnalysis } from '../night-audio';
import { deleteNightRecordingFile } from '../recording-files';
import type { NightSoundSegment } from '../sound-store';
import type { NightFinalizationJob } from './finalization-queue';
import { mergeRecordedNightEvents } from './merge-events';
import type { RecordedNightReport } from './metered-recording';
import {
  analyzeRecordedNightReport,
  forgetLoudness,
  recordedAudioDuration,
} from './recorded-audio';
import { soundsByMinute } from './sounds-by-minute';

type AnalyzedSegment = RecordingSegment & NightSoundSegment;

/** The result for all recordings of a night. */
export type AnalyzedNight = {
  segments: AnalyzedSegment[];
  acousticRhythmWindows: AcousticRhythmWindow[];
  audioAnalysis: NightAudioAnalysis;
};

/**
 * Without a report the recording could not be analyzed, and the segment keeps its live sounds.
 */
type SegmentAnalysis = { segment: AnalyzedSegment; report: RecordedNightReport | null };

async function analyzeSegment(
  segment: RecordingSegment,
  finishedAt: number,
  signal: AbortSignal,
): Promise<SegmentAnalysis> {
  const { uri } = segment;
  const recordedMs = segment.durationMs ?? (await recordedAudioDuration(uri));
  // Without a file, or with an unknown or zero length, the segment is returned unchanged and no
  // clips are cut.
  if (!uri || !recordedMs) return { segment, report: null };
  // A recording that nobody ended goes on with the sounds of the day.
  const durationMs = Math.min(recordedMs, finishedAt - segment.startedAt);
  signal.throwIfAborted();
  const report = await analyzeRecordedNightReport(uri, durationMs);
  signal.throwIfAborted();
  const events = soundsByMinute(
    report ? mergeRecordedNightEvents(segment.events, report) : segment.events,
    segment.startedAt,
  );
  // No check of the signal follows: the addresses must reach the caller, or nobody could delete
  // the clips.
  const clipPaths = await extractNightEventClips(uri, events, durationMs);
  return { segment: { ...segment, durationMs, events, clipPaths }, report };
}

/** Converts times since the start of the recording to instants. */
const toInstants = <Times extends Interval>(
  times: readonly Times[],
  { startedAt }: RecordingSegment,
) =>
  times.map((time) => ({ ...time, startT: startedAt + time.startT, endT: startedAt + time.endT }));

function summarize(analyses: readonly SegmentAnalysis[], finishedAt: number): NightAudioAnalysis {
  // Segments without a file count neither as incomplete nor towards the known minutes.
  const recorded = analyses.filter(({ segment }) => segment.uri);
  const analyzedRanges = recorded.flatMap(({ segment, report }) => {
    const ranges = report?.analyzedRanges ?? [];
    return toInstants(
      ranges.map(({ startMs, endMs }) => ({ startT: startMs, endT: endMs })),
      segment,
    );
  });
  const isComplete = recorded.every(({ report }) => report?.status === 'complete');
  // Uses the length limited to the night: a recording of 600 minutes that began with a night of
  // 300 counts as 300.
  const knownMs = recorded.reduce((total, { segment }) => total + (segment.durationMs ?? 0), 0);
  // The missing ranges are checked first, because `isComplete` is also true for a night without
  // any recordings.
  return {
    status: analyzedRanges.length === 0 ? 'unavailable' : isComplete ? 'complete' : 'partial',
    analyzedRanges: clip(analyzedRanges, { startT: 0, endT: finishedAt }),
    totalKnownMinutes: knownMs / MINUTE_MS,
  };
}

/** For an analysis that is not stored. */
export function deleteClips(segments: readonly AnalyzedSegment[]) {
  for (const address of segments.flatMap(({ clipPaths = [] }) => clipPaths)) {
    void deleteNightRecordingFile(address);
  }
}

/** May take minutes. Writes clip files, but nothing to the store. */
export async function analyzeNightRecordings(
  { snapshot, finishedAt }: NightFinalizationJob,
  signal: AbortSignal,
): Promise<AnalyzedNight> {
  const analyses: SegmentAnalysis[] = [];
  try {
    // Keeps the limit on the duration positive, as it is the time from the start of the recording
    // to the end of the night.
    const recorded = snapshot.recordingSegments.filter(({ startedAt }) => startedAt < finishedAt);
    for (const segment of recorded) {
      // Added to the list before the signal is checked, so that the clips just cut are among those
      // deleted on cancellation.
      analyses.push(await analyzeSegment(segment, finishedAt, signal));
      signal.throwIfAborted();
    }
    // Before the result is stored, for which there may be no room, or the analysis is repeated.
    for (const { uri } of recorded) if (uri) await forgetLoudness(uri);
  } catch (error) {
    deleteClips(analyses.map(({ segment }) => segment));
    throw error;
  }
  return {
    segments: analyses.map(({ segment }) => segment),
    acousticRhythmWindows: analyses.flatMap(({ segment, report }) =>
      toInstants(report?.acousticRhythmWindows ?? [], segment),
    ),
    audioAnalysis: summarize(analyses, finishedAt),
  };
}

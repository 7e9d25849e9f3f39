import { logFailure } from '@/platform/log-failure';
import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { waitForSleepOperation, yieldSleepWork } from '@/sleep/operations';
import type { AcousticRhythmWindow, NightSoundEvent, SoundFrame } from '../night-audio';
import { analyzeAcousticRhythm } from './acoustic-rhythm';
import { isReading } from './night-sounds';
import { SoundCollector } from './sound-collector';

/** The analysis of one recording; times are in ms since it began. */
export type RecordedNightReport = {
  events: NightSoundEvent[];
  acousticRhythmWindows: AcousticRhythmWindow[];
  /** "complete" if the whole recording was read without a gap. */
  status: 'complete' | 'partial';
  analyzedRanges: { startMs: number; endMs: number }[];
};

/** Resolves to pairs of time and loudness in one flat list, as `meterAsync` of the native module. */
export type Meter = (fromMs: number, toMs: number) => Promise<unknown>;

export const LONGEST_RECORDING_MS = 16 * HOUR_MS;
const SHORTEST_RECORDING_MS = 1000;
export const AUDIO_ANALYSIS_CHUNK_MS = 30 * MINUTE_MS;
/** A slow phone decodes a chunk in about eight seconds. */
const CHUNK_TIMEOUT_MS = 60_000;

const READING_MS = 100;
const LONGEST_GAP_MS = 1000;
/** The first and last seconds may be missing in a complete recording. */
const EDGE_MS = 10_000;

const READINGS_AT_ONCE = 600;
/** Less than a screen frame. */
const LONGEST_TURN_MS = 12;

/** Collects sounds and breathing rhythm from the readings of a recording, in order. */
class ReadingAnalyzer {
  private readonly events: NightSoundEvent[] = [];
  private readonly windows: AcousticRhythmWindow[] = [];
  private readonly collector = new SoundCollector();
  private minute: SoundFrame[] = [];
  private first: SoundFrame | undefined;
  private last: SoundFrame | undefined;

  constructor(private readonly durationMs: number) {}

  /** False if the reading is invalid, or leaves a gap after the last one. */
  add(reading: SoundFrame): boolean {
    const gap = this.last ? reading.t - this.last.t : READING_MS;
    if (!isReading(reading) || gap <= 0 || gap > LONGEST_GAP_MS) return false;
    this.first ??= reading;
    this.last = reading;
    this.collector.add(reading);
    if (this.collector.ready()) this.events.push(...this.collector.drain());
    const [start] = this.minute;
    if (start && reading.t - start.t >= MINUTE_MS) this.endMinute();
    this.minute.push(reading);
    return true;
  }

  private endMinute() {
    this.windows.push(...analyzeAcousticRhythm(this.minute));
    this.minute = [];
  }

  coversRecording(): boolean {
    if (!this.first || !this.last) return false;
    return this.first.t <= EDGE_MS && this.durationMs - this.last.t <= EDGE_MS;
  }

  report(status: RecordedNightReport['status']): RecordedNightReport | null {
    if (!this.first || !this.last) return null;
    this.endMinute();
    const endMs = Math.min(this.durationMs, this.last.t + READING_MS);
    return {
      events: [...this.events, ...this.collector.finish()],
      acousticRhythmWindows: this.windows,
      status,
      analyzedRanges: [{ startMs: this.first.t, endMs }],
    };
  }
}

/** False if a reading was invalid, or a part was missing. */
async function analyzeReadings(
  analyzer: ReadingAnalyzer,
  durationMs: number,
  meter: Meter,
): Promise<boolean> {
  let turnStart = Date.now();
  for (let startMs = 0; startMs < durationMs; startMs += AUDIO_ANALYSIS_CHUNK_MS) {
    const endMs = Math.min(durationMs, startMs + AUDIO_ANALYSIS_CHUNK_MS);
    const numbers = await waitForSleepOperation(meter(startMs, endMs), CHUNK_TIMEOUT_MS);
    if (!Array.isArray(numbers) || numbers.length === 0 || numbers.length % 2 === 1) return false;
    for (let index = 0; index < numbers.length; index += 2) {
      if (index % (2 * READINGS_AT_ONCE) === 0 && Date.now() - turnStart >= LONGEST_TURN_MS) {
        await yieldSleepWork();
        turnStart = Date.now();
      }
      const [t, db] = [numbers[index], numbers[index + 1]];
      const isWithin = t >= startMs - READING_MS && t < endMs + READING_MS;
      if (!isWithin || !analyzer.add({ t, db })) return false;
    }
  }
  return analyzer.coversRecording();
}

/** Never rejects: after a failure the report is partial, or null without any reading. */
export async function analyzeMeteredRecordingReport(
  durationMs: number,
  meter: Meter,
): Promise<RecordedNightReport | null> {
  if (!(durationMs >= SHORTEST_RECORDING_MS && durationMs <= LONGEST_RECORDING_MS)) return null;
  const analyzer = new ReadingAnalyzer(durationMs);
  const isComplete = await analyzeReadings(analyzer, durationMs, meter).catch(
    logFailure('analyzing a night recording'),
  );
  return analyzer.report(isComplete ? 'complete' : 'partial');
}

/** Null for a partial report. */
export const completeEvents = (report: RecordedNightReport | null): NightSoundEvent[] | null =>
  report?.status === 'complete' ? report.events : null;

/** Not used by a screen yet. */
export const analyzeMeteredRecording = async (
  ...recording: Parameters<typeof analyzeMeteredRecordingReport>
) => completeEvents(await analyzeMeteredRecordingReport(...recording));

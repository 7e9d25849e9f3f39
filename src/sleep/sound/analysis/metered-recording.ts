import { waitForSleepOperation, yieldSleepWork } from '@/sleep/operations';
import type { AcousticRhythmWindow, NightSoundEvent, SoundFrame } from '../night-audio';
import { analyzeAcousticRhythm } from './acoustic-rhythm';
import { isReading } from './night-sounds';
import { SoundCollector } from './sound-collector';

/** What was found in a recording; times are in ms since it began. */
export type RecordedNightReport = {
  events: NightSoundEvent[];
  acousticRhythmWindows: AcousticRhythmWindow[];
  /** "complete" when it was heard from one end to the other. */
  status: 'complete' | 'partial';
  analyzedRanges: { startMs: number; endMs: number }[];
};

/** Gives pairs of a time and a loudness in one flat list, as the phone's module does. */
export type Meter = (fromMs: number, toMs: number) => Promise<unknown>;

export const LONGEST_RECORDING_MS = 57_600_000;
const SHORTEST_RECORDING_MS = 1000;
/** A slow phone decodes a whole night in about two minutes, while somebody reads how it was. */
export const AUDIO_ANALYSIS_BUDGET_MS = 180_000;
const AUDIO_ANALYSIS_CHUNK_MS = 1_800_000;

const READING_MS = 100;
const LONGEST_GAP_MS = 1000;
/** A recorder needs a moment at its start and at its end. */
const EDGE_MS = 10_000;

const MINUTE_MS = 60_000;
const READINGS_AT_ONCE = 600;
/** A frame lasts 16 ms, and the next readings may take some of it. */
const LONGEST_TURN_MS = 8;

/** Hears a recording from its start, one reading after the other. */
class Listener {
  private readonly events: NightSoundEvent[] = [];
  private readonly windows: AcousticRhythmWindow[] = [];
  private readonly collector = new SoundCollector();
  private minute: SoundFrame[] = [];
  private first: SoundFrame | undefined;
  private last: SoundFrame | undefined;

  constructor(private readonly durationMs: number) {}

  /** False when the reading cannot follow what was heard before. */
  hear(reading: SoundFrame): boolean {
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

  hasHeardAll(): boolean {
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

/** False when there was no time for all of it, or something in it makes no sense. */
async function listenThrough(
  listener: Listener,
  durationMs: number,
  meter: Meter,
  deadline: number,
): Promise<boolean> {
  let turnStart = Date.now();
  for (let startMs = 0; startMs < durationMs; startMs += AUDIO_ANALYSIS_CHUNK_MS) {
    const endMs = Math.min(durationMs, startMs + AUDIO_ANALYSIS_CHUNK_MS);
    const numbers = await waitForSleepOperation(meter(startMs, endMs), deadline - Date.now());
    if (!Array.isArray(numbers) || numbers.length === 0 || numbers.length % 2 === 1) return false;
    for (let index = 0; index < numbers.length; index += 2) {
      if (index % (2 * READINGS_AT_ONCE) === 0) {
        if (Date.now() >= deadline) return false;
        if (Date.now() - turnStart >= LONGEST_TURN_MS) {
          await yieldSleepWork();
          turnStart = Date.now();
        }
      }
      const [t, db] = [numbers[index], numbers[index + 1]];
      const isWithin = t >= startMs - READING_MS && t < endMs + READING_MS;
      if (!isWithin || !listener.hear({ t, db })) return false;
    }
  }
  return listener.hasHeardAll();
}

/** Never fails: what could not be heard is left out. Null when there is nothing to tell. */
export async function analyzeMeteredRecordingReport(
  durationMs: number,
  meter: Meter,
  deadline = Date.now() + AUDIO_ANALYSIS_BUDGET_MS,
): Promise<RecordedNightReport | null> {
  if (!(durationMs >= SHORTEST_RECORDING_MS && durationMs <= LONGEST_RECORDING_MS)) return null;
  const listener = new Listener(durationMs);
  const isWhole = await listenThrough(listener, durationMs, meter, deadline).catch(() => false);
  return listener.report(isWhole ? 'complete' : 'partial');
}

/** The sounds of a recording that was heard from one end to the other; else null. */
export const eventsOfWhole = (report: RecordedNightReport | null): NightSoundEvent[] | null =>
  report?.status === 'complete' ? report.events : null;

export const analyzeMeteredRecording = async (
  ...recording: Parameters<typeof analyzeMeteredRecordingReport>
) => eventsOfWhole(await analyzeMeteredRecordingReport(...recording));

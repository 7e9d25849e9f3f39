import { MINUTE_MS } from '@/platform/time-units';
import type { NightSoundEvent, SoundFrame } from '../night-audio';
import { analyzeNightSounds } from './night-sounds';

const WINDOW_MS = 5 * MINUTE_MS;
/** Analyzed again with the next window, so that no run of snores is cut in two. */
const OVERLAP_MS = 45_000;
/** Sounds that ended more recently may continue, or prove to be the first of several snores. */
const UNDECIDED_MS = 30_000;

/** Detects sounds in a stream of readings, of which it keeps only the last minutes. */
export class SoundCollector {
  private frames: SoundFrame[] = [];
  private reportedUntil = -1;

  add(frame: SoundFrame): void {
    this.frames.push(frame);
  }

  /** The readings span a whole analysis window. */
  ready(): boolean {
    const [oldest] = this.frames;
    return oldest !== undefined && this.newestT() - oldest.t >= WINDOW_MS;
  }

  /** New sounds that later readings can no longer change. */
  drain(): NightSoundEvent[] {
    return this.report(this.newestT() - UNDECIDED_MS);
  }

  /** The remaining sounds. Empties the collector. */
  finish(): NightSoundEvent[] {
    const events = this.report(Number.POSITIVE_INFINITY);
    this.frames = [];
    return events;
  }

  private newestT(): number {
    return this.frames.at(-1)?.t ?? 0;
  }

  private report(certainUntil: number): NightSoundEvent[] {
    const events = analyzeNightSounds(this.frames).filter(
      ({ startT, endT }) => startT > this.reportedUntil && endT <= certainUntil,
    );
    this.reportedUntil = Math.max(this.reportedUntil, ...events.map(({ endT }) => endT));
    const kept = this.newestT() - OVERLAP_MS;
    this.frames = this.frames.filter(({ t }) => t >= kept);
    return events;
  }
}

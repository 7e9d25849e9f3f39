import type { NightSoundEvent, SoundFrame } from '../night-audio';
import { analyzeNightSounds } from './night-sounds';

const WINDOW_MS = 300_000;
/** Heard again with the next window, so that no rhythm is cut in two. */
const OVERLAP_MS = 45_000;
/** What ended so lately may still go on, or turn out to be the first of several snores. */
const UNDECIDED_MS = 30_000;

/** Listens to a whole night, and remembers only its last minutes. */
export class SoundCollector {
  private frames: SoundFrame[] = [];
  private reportedUntil = -1;

  add(frame: SoundFrame): void {
    this.frames.push(frame);
  }

  /** There is enough to be analyzed. */
  ready(): boolean {
    const [oldest] = this.frames;
    return oldest !== undefined && this.newestT() - oldest.t >= WINDOW_MS;
  }

  /** What is certain by now and was not reported before. */
  drain(): NightSoundEvent[] {
    return this.report(this.newestT() - UNDECIDED_MS);
  }

  /** Everything else; nothing is remembered. */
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

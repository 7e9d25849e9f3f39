import type { Recording } from '@/platform/recorder/types';
import { yieldSleepWork } from '../operations';
import { SoundCollector } from './analysis/sound-collector';
import type { NightSoundEvent } from './night-audio';

/**
 * Detects sounds while a recording runs. The phone buffers the loudness readings, so that the
 * application may be suspended for hours.
 */
export class LiveSounds {
  /** The caller removes what it has saved. */
  readonly events: NightSoundEvent[] = [];
  private readonly collector = new SoundCollector();

  constructor(private readonly recording: Recording) {}

  /** Processes the buffered readings, until the deadline in ms. */
  async update(deadline = Number.POSITIVE_INFINITY): Promise<void> {
    while (Date.now() < deadline) {
      const readings = this.recording.takeLoudness();
      if (readings.length === 0) return;
      for (const reading of readings) this.collector.add(reading);
      if (this.collector.ready()) this.events.push(...this.collector.drain());
      await yieldSleepWork();
    }
  }

  /** Processes the last readings of a recording that has ended. */
  async finish(deadline: number): Promise<void> {
    await this.update(deadline);
    this.events.push(...this.collector.finish());
  }
}

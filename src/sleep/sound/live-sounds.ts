import type { Recording } from '@/platform/recorder/types';
import { yieldSleepWork } from '../operations';
import { SoundCollector } from './analysis/sound-collector';
import type { NightSoundEvent } from './night-audio';

/**
 * What is heard in a recording that still runs. The phone remembers how loud it was, also for hours,
 * so that the application may rest while somebody sleeps.
 */
export class LiveSounds {
  /** Whoever has written them down takes them away. */
  readonly events: NightSoundEvent[] = [];
  private readonly collector = new SoundCollector();

  constructor(private readonly recording: Recording) {}

  /** Catches up with the phone, as far as it comes until the deadline, in ms. */
  async hear(deadline = Number.POSITIVE_INFINITY): Promise<void> {
    while (Date.now() < deadline) {
      const readings = this.recording.takeLoudness();
      if (readings.length === 0) return;
      for (const reading of readings) this.collector.add(reading);
      if (this.collector.ready()) this.events.push(...this.collector.drain());
      await yieldSleepWork();
    }
  }

  /** The same for a recording that has ended: nothing can follow on what was heard last. */
  async finish(deadline: number): Promise<void> {
    await this.hear(deadline);
    this.events.push(...this.collector.finish());
  }
}

import { loadNightModule } from '../night-module';
import type { NightName } from '../tonight/record/active-night-record';
import type { ActivityEpoch } from './activity-epochs';
import { canFeelMotion, type EpochListener, feelMotion } from './foreground-motion';
import { beginSession, followSession } from './night-module-motion';

/** Whether a night is measured with the screen off, only while the application is seen, or not. */
export type MotionAvailability = 'continuous' | 'foreground-only' | 'unavailable';

type Start = NightName & {
  /** Goes on with what was begun, and begins nothing. */
  resumeOnly?: boolean;
  isCurrent?: () => boolean;
};

/** Turns the movements of the night into minutes. */
export function createSleepSampler() {
  /** What was begun before the last reading delivers nothing after it. */
  let readings = 0;

  return {
    async availability(): Promise<MotionAvailability> {
      const module = await loadNightModule();
      if (!module) return (await canFeelMotion()) ? 'foreground-only' : 'unavailable';
      const isAvailable = await module.availableAsync?.().catch(() => false);
      return isAvailable ? 'continuous' : 'unavailable';
    },

    /** Returns a function that ends the delivery, or null when nothing is measured. */
    async start(onEpochs: EpochListener, options: Start): Promise<(() => void) | null> {
      const begun = readings;
      const isCurrent = () => begun === readings && (options.isCurrent?.() ?? true);
      const module = await loadNightModule();
      const canMeasure = module
        ? await beginSession(module, options, { ...options, isCurrent })
        : await canFeelMotion();
      if (!canMeasure || !isCurrent()) return null;
      return module ? followSession(module, options, onEpochs, isCurrent) : feelMotion(onEpochs);
    },

    /** Ends the measuring, and gives all that was measured with the screen off. */
    async stopAndRead({ ownerId, startedAt }: NightName): Promise<ActivityEpoch[]> {
      readings += 1;
      return (await (await loadNightModule())?.stopAsync?.(ownerId, startedAt)) ?? [];
    },

    /** Once the night is stored, or cancelled. */
    async clearStored({ ownerId, startedAt }: NightName): Promise<void> {
      await (await loadNightModule())?.clearAsync?.(ownerId, startedAt);
    },
  };
}

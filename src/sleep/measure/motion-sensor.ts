import { loadNightModule } from '../night-module';
import type { NightName } from '../tonight/record/active-night-record';
import { type EpochListener, followAccelerometer, hasAccelerometer } from './accelerometer-motion';
import type { ActivityEpoch } from './activity-epochs';
import { beginSession, followSession } from './night-module-motion';

/** Whether a night is measured with the screen off, only while the application is seen, or not. */
export type MotionAvailability = 'continuous' | 'foreground-only' | 'unavailable';

export async function motionAvailability(): Promise<MotionAvailability> {
  const module = await loadNightModule();
  if (!module) return (await hasAccelerometer()) ? 'foreground-only' : 'unavailable';
  const isAvailable = await module.availableAsync().catch(() => false);
  return isAvailable ? 'continuous' : 'unavailable';
}

/**
 * Measures the night's movements, and hands over each minute until the signal ends that. False when
 * nothing is measured. With `resumeOnly` it goes on with what was begun, and begins nothing.
 */
export async function measureMotion(
  night: NightName,
  onEpochs: EpochListener,
  { signal, resumeOnly = false }: { signal: AbortSignal; resumeOnly?: boolean },
): Promise<boolean> {
  const module = await loadNightModule();
  const canMeasure = module
    ? await beginSession(module, night, { resumeOnly, signal })
    : await hasAccelerometer();
  if (!canMeasure || signal.aborted) return false;
  if (module) followSession(module, night, onEpochs, signal);
  else followAccelerometer(onEpochs, signal);
  return true;
}

/** Ends the measuring, and gives all that was measured with the screen off. */
export async function stopMotion({ ownerId, startedAt }: NightName): Promise<ActivityEpoch[]> {
  return (await (await loadNightModule())?.stopAsync(ownerId, startedAt)) ?? [];
}

/** Once the night is stored, or cancelled. */
export async function forgetMotion({ ownerId, startedAt }: NightName): Promise<void> {
  await (await loadNightModule())?.clearAsync(ownerId, startedAt);
}

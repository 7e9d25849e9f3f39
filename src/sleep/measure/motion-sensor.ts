import { logFailure } from '@/platform/log-failure';
import type { NightRef } from '../active-night/active-night-record';
import { loadNightModule } from '../night-module';
import { type EpochListener, followAccelerometer, hasAccelerometer } from './accelerometer-motion';
import type { ActivityEpoch } from './activity-epochs';
import { beginSession, followSession } from './night-module-motion';

/** "continuous" measures also with the screen off. */
export type MotionAvailability = 'continuous' | 'foreground-only' | 'unavailable';

export async function motionAvailability(): Promise<MotionAvailability> {
  const module = await loadNightModule();
  if (!module) return (await hasAccelerometer()) ? 'foreground-only' : 'unavailable';
  const isAvailable = await module.availableAsync().catch(logFailure('checking the motion sensor'));
  return isAvailable ? 'continuous' : 'unavailable';
}

/**
 * Measures the night's motion and delivers each minute once, until the signal aborts. False if
 * measuring could not start. `resumeOnly` attaches to a running session and starts no new one.
 */
export async function measureMotion(
  night: NightRef,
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

/** Ends the module's session and returns its epochs. Without the module there are none left to read. */
export async function stopMotion({ ownerId, startedAt }: NightRef): Promise<ActivityEpoch[]> {
  return (await (await loadNightModule())?.stopAsync(ownerId, startedAt)) ?? [];
}

/** Deletes the module's copy of the epochs, once the night is stored or cancelled. */
export async function forgetMotion({ ownerId, startedAt }: NightRef): Promise<void> {
  await (await loadNightModule())?.clearAsync(ownerId, startedAt);
}

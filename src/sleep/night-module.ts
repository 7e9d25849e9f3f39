import { logFailure } from '@/platform/log-failure';
import { nightModule } from '@/platform/night-module';
import type { NightModule } from '@/platform/night-module/types';

/** Null in a build without the module, and when it fails to load. */
export const loadNightModule = async (): Promise<NightModule | null> =>
  (await nightModule.load().catch(logFailure('loading the night module'))) ?? null;

/** Pauses the running motion session of any owner. */
export async function pauseNativeSleepTracking(): Promise<void> {
  await (await nightModule.load())?.pauseAsync();
}

/** Deletes the owner's motion data and alarms. Rejects on failure, so that a deletion can report it. */
export async function forgetNativeSleepOwner(ownerId: string): Promise<void> {
  await (await nightModule.load())?.forgetOwnerAsync(ownerId);
}

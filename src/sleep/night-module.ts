import { nightModule } from '@/platform/night-module';
import type { NightModule } from '@/platform/night-module/types';

/** Null when this build has no module; one that cannot be loaded counts as that. */
export const loadNightModule = (): Promise<NightModule | null> =>
  nightModule.load().catch(() => null);

/** Interrupts the night that is being measured, whoever's it is. */
export async function pauseNativeSleepTracking(): Promise<void> {
  await (await nightModule.load())?.pauseAsync();
}

/** For deleting an owner's data: what could not be forgotten has to be known. */
export async function forgetNativeSleepOwner(ownerId: string): Promise<void> {
  await (await nightModule.load())?.forgetOwnerAsync(ownerId);
}

import { changeStepRecorderTimeZone } from '@/steps/sources/step-recorder';
import { timeZoneOfPhone } from '@/store/days';
import { saveProfile } from '@/store/profile';
import type { ProfileRow } from '@/store/tables/profile';
import type { Store } from '@/store/types';

/** The owner's days follow the clock of their phone. What is written down keeps its day. */
export async function withPhoneTimeZone(store: Store, profile: ProfileRow): Promise<ProfileRow> {
  const { ownerId } = profile;
  const timezone = timeZoneOfPhone();
  if (profile.isDemo || profile.timezone === timezone) return profile;
  await changeStepRecorderTimeZone(timezone, ownerId).catch(() => undefined);
  // Where nothing can be written, the days stay as they were.
  return saveProfile(store, { ownerId, timezone }, timezone).catch(() => profile);
}

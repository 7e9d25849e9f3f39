import { logFailure } from '@/platform/log-failure';
import { timeZoneOfPhone } from '@/store/days';
import { saveProfile } from '@/store/profile';
import type { ProfileRow } from '@/store/tables/profile';
import type { Store } from '@/store/types';

/** Updates the profile when the phone's time zone has changed. Existing entries keep their day. */
export async function withPhoneTimeZone(store: Store, profile: ProfileRow): Promise<ProfileRow> {
  const { ownerId } = profile;
  const timezone = timeZoneOfPhone();
  if (profile.isDemo || profile.timezone === timezone) return profile;
  const saved = await saveProfile(store, { ownerId, timezone }, timezone).catch(
    logFailure('saving the time zone'),
  );
  return saved ?? profile;
}

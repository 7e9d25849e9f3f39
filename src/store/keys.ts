/** Where the small records that are no rows of their own live in `app_meta`. */

export const SETTINGS_KEY = 'settings.v1';
export const DEMO_CONTAINER_STATE = 'containers.v1';
export const SESSION_KEY = 'session.v1';
export const ONBOARDING_KEY = 'onboarding.v1';

const perOwner = (prefix: string) => (ownerId: string) => prefix + ownerId;

export const activeNightKey = perOwner('sleep.activeNight.');
export const pendingNightFinalizationKey = perOwner('sleep.pendingFinalization.');
export const sleepAlarmsKey = perOwner('sleep.alarms.');
export const sleepSoundPreferenceKey = perOwner('sleep.soundPreference.');
export const supplementRemindersKey = perOwner('supplements.reminders.');
export const progressCursorKey = perOwner('sync:progress:');
export const smokingNotificationReceiptKey = perOwner('notification:smoking:last:');
export const waterNotificationReceiptKey = perOwner('notification:water:last:');
export const unsentDisplayProfileKey = perOwner('profile.unsentDisplay.');

/** Everything that goes with the owner's data. */
export function ownerMetaKeys(ownerId: string): string[] {
  return [
    activeNightKey,
    pendingNightFinalizationKey,
    sleepAlarmsKey,
    sleepSoundPreferenceKey,
    supplementRemindersKey,
    progressCursorKey,
    smokingNotificationReceiptKey,
    waterNotificationReceiptKey,
    unsentDisplayProfileKey,
  ].map((key) => key(ownerId));
}

/** One grant per owner and scope, whatever the group. */
export function shareGrantId(ownerId: string, scope: string): string {
  return `sg-${ownerId}-${scope}`;
}

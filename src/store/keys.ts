/**
 * Keys of the records in `app_meta`. The branded type ensures that every key is declared here; keys
 * declared with `ownerRecordKey` are deleted together with the owner's data.
 */

declare const declared: unique symbol;
export type RecordKey = string & { readonly [declared]: true };
export type OwnerRecordKey = (ownerId: string) => RecordKey;

const recordKey = (key: string) => key as RecordKey;

const ownerRecordKeys: OwnerRecordKey[] = [];

function ownerRecordKey(prefix: string): OwnerRecordKey {
  const keyOf = (ownerId: string) => recordKey(prefix + ownerId);
  ownerRecordKeys.push(keyOf);
  return keyOf;
}

export const SCHEMA_VERSION_KEY = recordKey('schemaVersion');
export const SETTINGS_KEY = recordKey('settings.v1');
/** The demo account's drink container. Written by the seed, never read. */
export const DEMO_CONTAINER_STATE = recordKey('containers.v1');
/** Reserved: not written. */
export const SESSION_KEY = recordKey('session.v1');
export const ONBOARDING_KEY = recordKey('onboarding.v1');
/** Raise the version to seed existing stores again. */
export const DEMO_SEEDED_KEY = recordKey('demoSeeded.v4');
export const STEPS_BACKGROUND_CONFIG_KEY = recordKey('steps.background.v2');
/** Owners whose local data is still to be deleted. */
export const UNFINISHED_DELETIONS_KEY = recordKey('deletions.v1');
export const SMOKING_BACKGROUND_CONFIG_KEY = recordKey('smoking.background.v1');
export const SUPPLEMENT_REMINDER_OWNER_KEY = recordKey('supplements.notificationOwner.v1');

export const activeNightKey = ownerRecordKey('sleep.activeNight.');
export const pendingNightFinalizationKey = ownerRecordKey('sleep.pendingFinalization.');
export const sleepAlarmsKey = ownerRecordKey('sleep.alarms.');
export const sleepSoundPreferenceKey = ownerRecordKey('sleep.soundPreference.');
export const supplementRemindersKey = ownerRecordKey('supplements.reminders.');
export const progressCursorKey = ownerRecordKey('sync:progress:');
export const smokingNotificationReceiptKey = ownerRecordKey('notification:smoking:last:');
export const waterNotificationReceiptKey = ownerRecordKey('notification:water:last:');
export const dismissedAlarmsKey = ownerRecordKey('sleep.dismissedAlarms.');
export const stepCountingKey = ownerRecordKey('steps.counting.');
export const removedPhotoKey = ownerRecordKey('profile.removedPhoto.');

/** Records of earlier versions: no longer read, only deleted with the owner's data. */
const RETIRED = [
  'groups.chosen.',
  'groups.sent.',
  'labs.draft.',
  'meals.baskets.',
  'profile.unsentDisplay.',
];
for (const prefix of RETIRED) ownerRecordKey(prefix);

/** All keys to delete with the owner's data. */
export function ownerMetaKeys(ownerId: string): RecordKey[] {
  return ownerRecordKeys.map((keyOf) => keyOf(ownerId));
}

/** One grant per owner and scope, whatever the group. */
export function shareGrantId(ownerId: string, scope: string): string {
  return `sg-${ownerId}-${scope}`;
}

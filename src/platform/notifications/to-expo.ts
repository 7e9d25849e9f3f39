/*
 * Translates the application's channels, contents, foreground behavior and triggers into the input
 * that expo-notifications expects. Only types are imported here, so loading this code doesn't load
 * the library; functions that need its enums get the loaded module as an argument. A request is
 * split in two: `toContent` takes what is displayed, while its channel id travels with the
 * trigger.
 */
import type {
  NotificationBehavior,
  NotificationChannelInput,
  NotificationContentInput,
  NotificationTriggerInput,
} from 'expo-notifications';
import type { ForegroundPresentation } from './foreground-presentation';
import type { ChannelInput, Importance, NotificationContent, NotificationRequest } from './types';

/** Converts our types to those of expo-notifications. */

type Library = typeof import('expo-notifications');

/**
 * `satisfies` makes the compiler reject a missing or surplus level, yet keeps the enum's own type
 * for the values.
 */
export function importances({ AndroidImportance }: Library) {
  return {
    none: AndroidImportance.NONE,
    min: AndroidImportance.MIN,
    low: AndroidImportance.LOW,
    default: AndroidImportance.DEFAULT,
    high: AndroidImportance.HIGH,
    max: AndroidImportance.MAX,
  } satisfies Record<Importance, number>;
}

export function toChannel(library: Library, channel: ChannelInput): NotificationChannelInput {
  const { AndroidAudioContentType, AndroidAudioUsage, AndroidNotificationVisibility } = library;
  // The channel's id is not part of the result, so the caller has to pass it on separately.
  // Without a pattern, vibration is switched off explicitly. A `sound` of null is passed on as
  // silence, while undefined omits the key.
  return {
    name: channel.name,
    importance: importances(library)[channel.importance],
    lockscreenVisibility: AndroidNotificationVisibility.PRIVATE,
    showBadge: false,
    enableVibrate: channel.vibrationPattern !== undefined,
    vibrationPattern: channel.vibrationPattern ?? null,
    // The library takes a property that is present but undefined for a file name.
    ...(channel.sound !== undefined && { sound: channel.sound }),
    ...(channel.playsAsAlarm && {
      audioAttributes: {
        usage: AndroidAudioUsage.ALARM,
        contentType: AndroidAudioContentType.SONIFICATION,
      },
    }),
  };
}

export function toContent(content: NotificationContent): NotificationContentInput {
  // `autoDismiss` is the reverse of `staysAfterTap`: when that is left out, a tap removes the
  // notification.
  return {
    title: content.title,
    body: content.body,
    data: content.data ?? {},
    priority: content.priority ?? 'default',
    sticky: content.sticky ?? false,
    autoDismiss: !content.staysAfterTap,
    ...(content.categoryId && { categoryIdentifier: content.categoryId }),
  };
}

export function toBehavior(
  { AndroidNotificationPriority }: Library,
  presentation: ForegroundPresentation,
): NotificationBehavior {
  // Only a banner makes a sound. Any other value except "hidden" still puts the notification in
  // the list, silently.
  const isBanner = presentation === 'banner';
  return {
    shouldShowBanner: isBanner,
    shouldShowList: presentation !== 'hidden',
    shouldPlaySound: isBanner,
    shouldSetBadge: false,
    priority: isBanner ? AndroidNotificationPriority.HIGH : AndroidNotificationPriority.LOW,
  };
}

export function toTrigger(
  { SchedulableTriggerInputTypes: types }: Library,
  { trigger, punctual, content: { channelId } }: NotificationRequest,
): NotificationTriggerInput {
  const delivery = punctual ? 'alarmClock' : 'bestEffort';
  switch (trigger.kind) {
    case 'now':
      // Without a type or date there is nothing to wait for; `punctual` has no effect here.
      return { channelId };
    case 'after': {
      // The delay counts from this conversion: 90 seconds become a date 90,000 ms from now.
      // Converting early and scheduling later would shorten the wait.
      const date = Date.now() + trigger.seconds * 1000;
      return { type: types.DATE, date, channelId, delivery };
    }
    case 'at':
      return { type: types.DATE, date: trigger.instant, channelId, delivery };
    case 'daily':
      return { type: types.DAILY, hour: trigger.hour, minute: trigger.minute, channelId, delivery };
    case 'weekly': {
      const { weekday, hour, minute } = trigger;
      return { type: types.WEEKLY, weekday, hour, minute, channelId, delivery };
    }
  }
}

/** How a notification is shown that arrives while the application is in the foreground. */
export type ForegroundPresentation = 'banner' | 'list' | 'hidden';

/** Alarms and reminders show a banner with sound; the application's others go to the list only. */
export function foregroundPresentation(notificationId: string): ForegroundPresentation {
  if (/^ovra-(sleep-alarm|supplement)-/.test(notificationId)) return 'banner';
  return notificationId.startsWith('ovra-') ? 'list' : 'hidden';
}

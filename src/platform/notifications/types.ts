type NotificationPermission = { granted: boolean; canAskAgain: boolean };

export type Importance = 'none' | 'min' | 'low' | 'default' | 'high' | 'max';

/** No channel shows a badge. The phone's settings decide what the lock screen shows. */
export type ChannelInput = {
  id: string;
  name: string;
  importance: Importance;
  /** A sound file of the build, or null for silence. Default: the phone's notification sound. */
  sound?: string | null;
  /** Pauses and pulses in milliseconds. Default: no vibration. */
  vibrationPattern?: number[];
  /** Plays at the alarm volume, also in silent mode. */
  playsAsAlarm?: boolean;
};

/** A channel with the changes made in the phone's settings. */
type Channel = { id: string; importance: Importance; sound: string | null };

export type ActionButton = { id: string; title: string; opensApp: boolean };

/** Returned with the answer. JSON values only. */
export type NotificationData = Record<string, unknown>;

export type NotificationContent = {
  title: string;
  body: string;
  /** Determines sound, vibration and importance. */
  channelId: string;
  data?: NotificationData;
  categoryId?: string;
  priority?: 'low' | 'default' | 'high';
  /** Can't be swiped away; from Android 14, only while the phone is locked. */
  sticky?: boolean;
  /** Stays in the tray after a tap. */
  staysAfterTap?: boolean;
};

/** Hours and minutes are in the phone's time zone; weekday 1 is Sunday. */
export type Trigger =
  | { kind: 'now' }
  | { kind: 'after'; seconds: number }
  | { kind: 'at'; instant: Date }
  | { kind: 'daily'; hour: number; minute: number }
  | { kind: 'weekly'; weekday: number; hour: number; minute: number };

export type NotificationRequest = {
  id: string;
  content: NotificationContent;
  trigger: Trigger;
  /** For alarms: exact also in battery saving modes, and with the alarm icon in the status bar. */
  punctual?: boolean;
};

export type ScheduledNotification = { id: string; data: NotificationData };

type PresentedNotification = {
  id: string;
  data: NotificationData;
  /** In ms; null if unknown. */
  deliveredAt: number | null;
};

/** A tap on a notification or on one of its buttons. */
export type NotificationAnswer = {
  /** The button's id, or `DEFAULT_ACTION` for the notification itself. */
  actionId: string;
  notificationId: string;
  /** In ms; null if unknown. */
  deliveredAt: number | null;
  /** When it was tapped, in ms, if the phone reports it. */
  tappedAt?: number | undefined;
  data: NotificationData;
};

export const DEFAULT_ACTION = 'default';

export type Notifications = {
  /** If false, every other operation rejects or does nothing. */
  isAvailable(): Promise<boolean>;
  readPermission(): Promise<NotificationPermission>;
  /** Android shows the dialog only once a channel exists. */
  requestPermission(): Promise<NotificationPermission>;
  /** Creates or updates. */
  setChannel(channel: ChannelInput): Promise<void>;
  getChannel(id: string): Promise<Channel | null>;
  /** Creates or updates; the buttons keep their order. */
  setCategory(id: string, buttons: readonly ActionButton[]): Promise<void>;
  /** Shows or schedules a notification; one with the same id is replaced. */
  schedule(notification: NotificationRequest): Promise<void>;
  /** All scheduled notifications of the application. */
  scheduled(): Promise<ScheduledNotification[]>;
  presented(): Promise<PresentedNotification[]>;
  /** Removes a scheduled notification, if it exists. */
  cancel(id: string): Promise<void>;
  /** Removes a shown notification, if it exists. */
  dismiss(id: string): Promise<void>;
  /** Answers while the application runs. Returns the unsubscriber. */
  onAnswer(listener: (answer: NotificationAnswer) => void): () => void;
  /** The latest answer, such as the one that has started the application. */
  lastAnswer(): Promise<NotificationAnswer | null>;
  clearLastAnswer(): Promise<void>;
  /**
   * Defines a background task that gets every button press while the application is not in the
   * foreground, for notifications of any feature. `onAnswer` may report the same press. Call it before
   * the router loads; never throws.
   */
  answerInBackground(
    taskName: string,
    handle: (answer: NotificationAnswer) => Promise<unknown>,
  ): void;
};

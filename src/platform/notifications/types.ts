type NotificationPermission = { granted: boolean; canAskAgain: boolean };

export type Importance = 'none' | 'min' | 'low' | 'default' | 'high' | 'max';

/** The lock screen hides the content of every channel, and none puts a badge on the icon. */
export type ChannelInput = {
  id: string;
  name: string;
  importance: Importance;
  /** A sound file of the build, or null for silence; absent means the phone's own sound. */
  sound?: string | null;
  /** Pauses and pulses in milliseconds; absent means no vibration. */
  vibrationPattern?: number[];
  /** Plays with the alarm volume, also when the phone is silenced. */
  playsAsAlarm?: boolean;
};

/** A channel as the person left it: importance and sound may have been taken away. */
type Channel = { id: string; importance: Importance; sound: string | null };

export type ActionButton = { id: string; title: string; opensApp: boolean };

/** Where an entry comes from and goes to: texts, numbers, lists and records only. */
export type NotificationData = Record<string, unknown>;

export type NotificationContent = {
  title: string;
  body: string;
  /** Decides sound and vibration, and whether the entry comes forward. */
  channelId: string;
  data?: NotificationData;
  categoryId?: string;
  priority?: 'low' | 'default' | 'high';
  /** Cannot be swiped away. */
  sticky?: boolean;
  /** Stays in the tray after a tap. */
  staysAfterTap?: boolean;
};

/** Hours and minutes are the phone's own; weekday 1 is Sunday. */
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
  /** For alarms: the phone may not put this off to save its battery, and shows an alarm sign. */
  punctual?: boolean;
};

export type ScheduledNotification = { id: string; data: NotificationData };

type PresentedNotification = {
  id: string;
  data: NotificationData;
  /** Milliseconds; null when the phone does not say. */
  deliveredAt: number | null;
};

/** A tap on a notification or on one of its buttons. */
export type NotificationAnswer = {
  /** The button's id, or `DEFAULT_ACTION` for the notification itself. */
  actionId: string;
  notificationId: string;
  /** Milliseconds; null when the phone does not say. */
  deliveredAt: number | null;
  /** When it was tapped, in milliseconds; absent when the phone does not say. */
  tappedAt?: number | undefined;
  data: NotificationData;
};

export const DEFAULT_ACTION = 'default';

export type Notifications = {
  /** When this says no, every operation below rejects or does nothing. */
  isAvailable(): Promise<boolean>;
  readPermission(): Promise<NotificationPermission>;
  /** The phone asks only once a channel exists. */
  requestPermission(): Promise<NotificationPermission>;
  /** Creates or updates. */
  setChannel(channel: ChannelInput): Promise<void>;
  getChannel(id: string): Promise<Channel | null>;
  /** Creates or updates; the buttons keep their order. */
  setCategory(id: string, buttons: readonly ActionButton[]): Promise<void>;
  /** Shows or schedules; an entry with the same id is replaced. */
  schedule(notification: NotificationRequest): Promise<void>;
  /** Every scheduled entry of the application, whoever made it. */
  scheduled(): Promise<ScheduledNotification[]>;
  presented(): Promise<PresentedNotification[]>;
  /** Neither fails when the entry is not there. */
  cancel(id: string): Promise<void>;
  dismiss(id: string): Promise<void>;
  /** Answers given while the application runs. Returns a function that stops listening. */
  onAnswer(listener: (answer: NotificationAnswer) => void): () => void;
  /** The answer that may have started the application, before anyone could listen. */
  lastAnswer(): Promise<NotificationAnswer | null>;
  clearLastAnswer(): Promise<void>;
  /**
   * Defines a background task that receives every button pressed while the application is not in
   * front, whoever made the entry. `onAnswer` may report the same press. Must run before the router
   * loads; never throws.
   */
  answerInBackground(taskName: string, handle: (answer: NotificationAnswer) => Promise<void>): void;
};

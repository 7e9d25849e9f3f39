export type NotificationPermission = { granted: boolean; canAskAgain: boolean };

export type Importance = 'none' | 'min' | 'low' | 'default' | 'high' | 'max';

export type ChannelInput = {
  id: string;
  name: string;
  importance: Importance;
  description?: string;
  /** A sound file of the build, or null for silence; absent means the phone's own sound. */
  sound?: string | null;
  vibrationPattern?: number[] | null;
  /** Content stays hidden while the phone is locked. */
  lockScreenPrivate?: boolean;
  /** Plays with the alarm volume, also when the phone is silenced. */
  playsAsAlarm?: boolean;
  bypassDnd?: boolean;
};

/** A channel as the person left it: importance and sound may have been taken away. */
export type Channel = { id: string; importance: Importance; sound: string | null };

export type ActionButton = { id: string; title: string; opensApp: boolean };

/** Where an entry comes from and goes to: texts, numbers, lists and records only. */
export type NotificationData = Record<string, unknown>;

export type NotificationContent = {
  title: string;
  body?: string;
  data?: NotificationData;
  categoryId?: string;
  channelId?: string;
  sound?: string | null;
  priority?: 'min' | 'low' | 'default' | 'high' | 'max';
  /** Cannot be swiped away. */
  sticky?: boolean;
  /** Stays in the tray after a tap. */
  staysAfterTap?: boolean;
  color?: string;
};

/** Hours and minutes are the phone's own; weekday 1 is Sunday. */
export type Trigger =
  | { kind: 'now' }
  | { kind: 'after'; seconds: number }
  | { kind: 'at'; instant: Date }
  | { kind: 'daily'; hour: number; minute: number }
  | { kind: 'weekly'; weekday: number; hour: number; minute: number };

export type ScheduledNotification = { id: string; content: NotificationContent; trigger: Trigger };

export type PresentedNotification = {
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
  data: NotificationData;
};

export const DEFAULT_ACTION = 'default';

export type InFrontBehavior = {
  showBanner: boolean;
  showInList: boolean;
  playSound: boolean;
  priority: 'low' | 'default' | 'high';
};

export type Notifications = {
  readPermission(): Promise<NotificationPermission>;
  requestPermission(): Promise<NotificationPermission>;
  /** Creates or updates. */
  setChannel(channel: ChannelInput): Promise<void>;
  getChannel(id: string): Promise<Channel | null>;
  deleteChannel(id: string): Promise<void>;
  setCategory(id: string, buttons: readonly ActionButton[]): Promise<void>;
  /** Shows or schedules; an entry with the same id is replaced. */
  schedule(notification: ScheduledNotification): Promise<void>;
  /** Every scheduled entry of the application, whoever made it. */
  scheduled(): Promise<ScheduledNotification[]>;
  presented(): Promise<PresentedNotification[]>;
  /** Neither fails when the entry is not there. */
  cancel(id: string): Promise<void>;
  dismiss(id: string): Promise<void>;
  onAnswer(listener: (answer: NotificationAnswer) => void): () => void;
  lastAnswer(): Promise<NotificationAnswer | null>;
  clearLastAnswer(): Promise<void>;
  /** Every registered task receives every answer that arrives without a screen. */
  registerAnswerTask(taskName: string): Promise<void>;
  /** One rule for the whole process: only the first call counts. */
  setInFrontRule(rule: (notificationId: string) => InFrontBehavior): void;
};

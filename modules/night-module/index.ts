import { requireOptionalNativeModule } from 'expo';

/** A minute of motion; `t` is its start in ms, and activities go from 0 to 100. */
export type MotionMinute = { t: number; activity: number; samples: number; peakActivity: number };

/**
 * Feels the phone move all night, with the screen off and the application closed. A session belongs
 * to an owner and to the instant, in ms, at which their night began.
 */
type MotionSessions = {
  availableAsync(): Promise<boolean>;
  /** Another number after each pause: a start that somebody's sign-out overtook begins nothing. */
  samplingGenerationAsync(): Promise<number>;
  startGuardedAsync(ownerId: string, startedAt: number, generation: number): Promise<boolean>;
  startAsync(ownerId: string, startedAt: number): Promise<boolean>;
  /** Goes on with a session that was begun; false when there is none. */
  resumeAsync(ownerId: string, startedAt: number): Promise<boolean>;
  /** Whether it feels something now. A session may be active and yet interrupted. */
  isCollectingAsync(ownerId: string, startedAt: number): Promise<boolean>;
  isSessionActiveAsync(ownerId: string, startedAt: number): Promise<boolean>;
  /** The completed minutes so far, the earliest first. */
  readAsync(ownerId: string, startedAt: number): Promise<MotionMinute[]>;
  /** Ends the session. What it felt stays until it is cleared. */
  stopAsync(ownerId: string, startedAt: number): Promise<MotionMinute[]>;
  clearAsync(ownerId: string, startedAt: number): Promise<void>;
  /** Interrupts whatever session there is. */
  pauseAsync(): Promise<void>;
  /**
   * While a night is measured with the screen off, the application's timers run from this instant on,
   * in ms; without one they rest. All night when nobody says so.
   */
  keepScriptAwakeFromAsync(instant: number | null): Promise<void>;
  /** Deletes all that is kept for the owner. */
  forgetOwnerAsync(ownerId: string): Promise<void>;
};

/** Records the sound of a night with the screen off, one recording at a time. */
type SoundRecorder = {
  /**
   * Gives the address of its file, which can be played wherever the recording was cut off. It ends by
   * itself before the file is larger.
   */
  startRecordingAsync(sampleRate: number, bitRate: number, maxFileBytes: number): Promise<string>;
  /**
   * How loud it was since the last call, or the first five minutes of that: pairs of a time in ms since
   * the recording began and dB from -90 to 0, ten of them a second, in one flat list.
   */
  takeLoudness(): number[];
  stopRecordingAsync(): Promise<void>;
  /** Told when a recording ends without being stopped. */
  addListener(event: 'onRecordingEnded', listener: () => void): { remove(): void };
};

/**
 * Rings with the phone's alarm volume. The alarms themselves are scheduled notifications: as each
 * comes due, `AlarmNotificationsService` asks the module whether it rings, and then rings until
 * somebody answers, also when the application is closed or the phone was not unlocked yet.
 */
type WakeAlarms = {
  getAlarmOwnerAsync?(): Promise<string | null>;
  /** From now on nobody else's alarm rings. */
  setAlarmOwnerAsync(ownerId: string | null): Promise<void>;
  /** A weekly alarm that is not among these stays silent. Snoozed alarms and tests ring. */
  reconcileWakeAlarmsAsync(ownerId: string, alarmIds: readonly string[]): Promise<void>;
  /**
   * The weekly alarm stays silent before this instant, in ms; not while `playWakeAlarmAsync` rings
   * for it, which nobody has answered yet.
   */
  suppressAlarmOccurrenceAsync(ownerId: string, alarmId: string, until: number): Promise<void>;
  /**
   * When each alarm was last turned off in the tray or over the lock screen, in ms, by its id. It is
   * known also when the application could not run.
   */
  dismissedAlarmsAsync(ownerId: string): Promise<Record<string, number>>;
  /**
   * Rings now, with a notification of the module's own; it grows louder also by itself. It ends after
   * ten minutes. Until somebody answers, the phone rings also when the application dies, and the
   * planned alarm stands.
   */
  playWakeAlarmAsync?(
    sound: string,
    playbackId: string,
    volume: number,
    ownerId: string,
    alarmId: string,
    title: string,
    body: string,
    fadeInSeconds: number,
  ): Promise<boolean>;
  playAlarmSoundAsync?(sound: string, playbackId: string, volume: number): Promise<boolean>;
  setAlarmSoundVolumeAsync(playbackId: string, volume: number): Promise<void>;
  stopAlarmSoundAsync(playbackId: string): Promise<void>;
  /** Somebody answered: ends what rings for this alarm, and what was planned for this morning. */
  stopWakeAlarmAsync(ownerId: string, alarmId: string): Promise<void>;
  /** What the person set the phone's alarms to; 0 is muted. */
  alarmVolumeAsync(): Promise<{ volume: number }>;
};

/** "granted" also where the phone asks nobody, "ask", or anything else when it cannot tell. */
type Settings = {
  batteryOptimizationStatusAsync(): Promise<string>;
  openBatteryOptimizationSettingsAsync(): Promise<void>;
  exactAlarmStatusAsync(): Promise<string>;
  openExactAlarmSettingsAsync(): Promise<void>;
};

/** What a night needs of the phone. Callers have another way where an optional operation is missing. */
export type NightModule = MotionSessions & SoundRecorder & WakeAlarms & Settings;

/** Null in a build without the module. Any operation may be missing in an older build. */
export const loadNightModule = () => requireOptionalNativeModule<Partial<NightModule>>('OvraSleep');

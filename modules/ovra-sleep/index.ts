import { requireOptionalNativeModule } from 'expo';

/** A minute of motion; `t` is its start in ms, and activities go from 0 to 100. */
export type MotionMinute = { t: number; activity: number; samples: number; peakActivity: number };

/**
 * Measures motion with the screen off and the application closed. A session is identified by its owner
 * and the start of the night, in ms.
 */
type MotionSessions = {
  availableAsync(): Promise<boolean>;
  /** Changes with each pause, so that `startGuardedAsync` refuses a start that a sign-out overtook. */
  samplingGenerationAsync(): Promise<number>;
  startGuardedAsync(ownerId: string, startedAt: number, generation: number): Promise<boolean>;
  startAsync(ownerId: string, startedAt: number): Promise<boolean>;
  /** Resumes an interrupted session. False if there is none. */
  resumeAsync(ownerId: string, startedAt: number): Promise<boolean>;
  /** Whether the sensor is being read. False for an active session that was interrupted. */
  isCollectingAsync(ownerId: string, startedAt: number): Promise<boolean>;
  isSessionActiveAsync(ownerId: string, startedAt: number): Promise<boolean>;
  /** The completed minutes so far, sorted. */
  readAsync(ownerId: string, startedAt: number): Promise<MotionMinute[]>;
  /** Ends the session and returns its minutes, which stay stored until `clearAsync`. */
  stopAsync(ownerId: string, startedAt: number): Promise<MotionMinute[]>;
  clearAsync(ownerId: string, startedAt: number): Promise<void>;
  /** Interrupts the active session of any owner. */
  pauseAsync(): Promise<void>;
  /**
   * Android stops the application's timers when the screen is off. While a night is measured, they run
   * from this instant on, in ms; not at all with null, and all night without a call.
   */
  keepScriptAwakeFromAsync(instant: number | null): Promise<void>;
  /** Deletes the owner's motion data and alarms. */
  forgetOwnerAsync(ownerId: string): Promise<void>;
};

/** Records the sound of a night with the screen off, one recording at a time. */
type SoundRecorder = {
  /**
   * Resolves to the address of the file, which stays playable if the recording is interrupted. Recording
   * stops by itself at `maxFileBytes`.
   */
  startRecordingAsync(sampleRate: number, bitRate: number, maxFileBytes: number): Promise<string>;
  /**
   * Removes and returns up to five minutes of buffered loudness readings, ten a second: pairs of ms
   * since the start of the recording and dB from -90 to 0, in one flat list.
   */
  takeLoudness(): number[];
  stopRecordingAsync(): Promise<void>;
  /** Called when a recording ends by itself. */
  addListener(event: 'onRecordingEnded', listener: () => void): { remove(): void };
};

/**
 * Alarms are scheduled notifications. When one is due, `AlarmNotificationsService` asks the module
 * whether it may ring, and repeats its sound at alarm volume until it is answered, also while the
 * application is closed or the phone was not unlocked since its restart.
 */
type WakeAlarms = {
  getAlarmOwnerAsync?(): Promise<string | null>;
  /** Only the alarms of this owner ring. */
  setAlarmOwnerAsync(ownerId: string | null): Promise<void>;
  /** Weekly alarms that are not listed stay silent. Snoozes and tests always ring. */
  reconcileWakeAlarmsAsync(ownerId: string, alarmIds: readonly string[]): Promise<void>;
  /**
   * Silences the weekly alarm until this instant, in ms. Has no effect while `playWakeAlarmAsync` rings
   * for it, unanswered.
   */
  suppressAlarmOccurrenceAsync(ownerId: string, alarmId: string, until: number): Promise<void>;
  /**
   * When each alarm was last dismissed in its notification or on the lock screen, in ms, by alarm id.
   * Includes dismissals while the application was not running.
   */
  dismissedAlarmsAsync(ownerId: string): Promise<Record<string, number>>;
  /**
   * Rings now, for at most ten minutes, with a notification of its own. Reaches full volume after the
   * fade-in even if the application hangs. Until it is answered, the planned alarm stays, and the phone
   * continues to ring if the application dies.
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
  /** Stops the sound, and cancels the planned ring of this morning. */
  stopWakeAlarmAsync(ownerId: string, alarmId: string): Promise<void>;
  /** The phone's alarm volume; 0 is muted. */
  alarmVolumeAsync(): Promise<{ volume: number }>;
};

/** A status is "granted", also where no permission is needed, "ask", or another word if unknown. */
type Settings = {
  batteryOptimizationStatusAsync(): Promise<string>;
  openBatteryOptimizationSettingsAsync(): Promise<void>;
  exactAlarmStatusAsync(): Promise<string>;
  openExactAlarmSettingsAsync(): Promise<void>;
};

/** The native module for nights and alarms. Callers have a fallback for each optional operation. */
export type NightModule = MotionSessions & SoundRecorder & WakeAlarms & Settings;

/** Null in a build without the module. Any operation may be missing in an older build. */
export const loadNightModule = () => requireOptionalNativeModule<Partial<NightModule>>('OvraSleep');

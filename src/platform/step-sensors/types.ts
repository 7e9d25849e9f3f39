/** A pedometer that keeps the steps of the last days. */
export type Pedometer = {
  isAvailable(): Promise<boolean>;
  readPermission(): Promise<'granted' | 'denied' | 'undetermined'>;
  requestPermission(): Promise<'granted' | 'denied'>;
  countSteps(start: Date, end: Date): Promise<number>;
  /** Called when the count has changed. Returns the unsubscriber. */
  watch(onChange: () => void): () => void;
};

/** Acceleration including gravity, in m/s². `t` is in ms, with an arbitrary origin. */
export type MotionReading = { t: number; x: number; y: number; z: number };

/** The motion sensor of an open web page, from which steps are counted. */
export type PageMotion = {
  isSupported(): boolean;
  /** Some browsers require a permission, which can be requested only in response to a tap. */
  needsPermission(): boolean;
  /** "prompt" if it was not requested in response to a tap. */
  requestPermission(): Promise<'unsupported' | 'granted' | 'denied' | 'prompt'>;
  /** Returns the unsubscriber. */
  listen(onReading: (reading: MotionReading) => void): () => void;
  canKeepAwake(): boolean;
  /** Keeps the screen on until the returned function is called or the page is hidden. */
  keepAwake(): Promise<() => void>;
  /** Local storage. Writing null removes the entry. */
  readText(key: string): string | null;
  writeText(key: string, text: string | null): void;
};

export type StepSensors =
  { mode: 'phone'; pedometer: Pedometer | null } | { mode: 'browser'; motion: PageMotion };

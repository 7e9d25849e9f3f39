/** A phone's own pedometer, which also knows the last days. */
export type Pedometer = {
  isAvailable(): Promise<boolean>;
  readPermission(): Promise<'granted' | 'denied' | 'undetermined'>;
  requestPermission(): Promise<'granted' | 'denied'>;
  countSteps(start: Date, end: Date): Promise<number>;
  /** Tells that the count changed. Returns a function that stops listening. */
  watch(onChange: () => void): () => void;
};

/** One reading with gravity in it, in m/s²; `t` is in milliseconds from any beginning. */
export type MotionReading = { t: number; x: number; y: number; z: number };

/** What a web page can count steps from, while it is open. */
export type PageMotion = {
  isSupported(): boolean;
  /** Some browsers let a page listen only after a tap. */
  needsPermission(): boolean;
  /** "prompt": a tap has to come first. */
  requestPermission(): Promise<'unsupported' | 'granted' | 'denied' | 'prompt'>;
  /** Returns a function that stops listening. */
  listen(onReading: (reading: MotionReading) => void): () => void;
  canKeepAwake(): boolean;
  /** Keeps the screen on until the returned function is called, or the page is hidden. */
  keepAwake(): Promise<() => void>;
  /** The browser's own small memory. Writing null removes the text. */
  readText(key: string): string | null;
  writeText(key: string, text: string | null): void;
};

export type StepSensors =
  { mode: 'phone'; pedometer: Pedometer | null } | { mode: 'browser'; motion: PageMotion };

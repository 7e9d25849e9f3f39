export type Voice = {
  id: string;
  /** Such as "he-IL". Some phones use "iw" for Hebrew, and "_" instead of the hyphen. */
  language: string;
  /** Works offline. */
  isLocal: boolean;
  /** Sounds more natural than the standard voices. */
  isEnhanced: boolean;
};

export type SpeechOptions = {
  voice: Voice;
  /** 1 is the voice's normal rate, and likewise its pitch. */
  rate: number;
  pitch: number;
  onStart(): void;
  /** Called at the end of the text, but not after `stop`. */
  onDone(): void;
  onError(): void;
};

export type SpeechDriver = {
  /** Rejects if the speech service does not respond within three seconds. */
  voices(): Promise<Voice[]>;
  /** Queues a text to be read aloud. */
  speak(text: string, options: SpeechOptions): void;
  /** Stops speaking, and clears the queue. */
  stop(): Promise<void>;
};

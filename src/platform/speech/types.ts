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
  /** Rejects with "speech-unavailable" if the speech service does not respond within three seconds. */
  voices(): Promise<Voice[]>;
  /** Reads a text aloud. The previous one has to be stopped first. */
  speak(text: string, options: SpeechOptions): void;
  stop(): Promise<void>;
};

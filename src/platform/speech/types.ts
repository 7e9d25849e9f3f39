export type Voice = {
  id: string;
  /** Such as "he-IL". Some phones still write "iw" for Hebrew, and "_" for the hyphen. */
  language: string;
  /** Speaks without a connection. */
  isLocal: boolean;
  /** Sounds more like a person than the usual ones. */
  isEnhanced: boolean;
};

export type SpeechOptions = {
  /** Speaks its own language. */
  voice: Voice;
  /** 1 is as fast as the voice usually speaks, and as high. */
  rate: number;
  pitch: number;
  onStart(): void;
  /** At the end of the text; not when somebody stops it. */
  onDone(): void;
  onError(): void;
};

export type SpeechDriver = {
  /** Fails when the phone does not answer within three seconds. */
  voices(): Promise<Voice[]>;
  /** Reads a text aloud, after whatever is being said. Returns at once. */
  speak(text: string, options: SpeechOptions): void;
  /** Resolves once nothing is said any more. */
  stop(): Promise<void>;
};

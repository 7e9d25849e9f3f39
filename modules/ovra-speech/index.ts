import { requireNativeModule } from 'expo';

/** Reads texts aloud with the phone's voices. */
type Speech = {
  /** Connects to the phone's speech service, unless it is connected. `language` is such as "he-IL". */
  voicesAsync(): Promise<{ id: string; language: string; isLocal: boolean; isEnhanced: boolean }[]>;
  /** Rejects before `voicesAsync` has connected. `textId` comes back with the events of this text. */
  speakAsync(
    textId: string,
    text: string,
    voiceId: string,
    rate: number,
    pitch: number,
  ): Promise<void>;
  stopAsync(): Promise<void>;
  addListener(
    event: 'onSpeech',
    listener: (event: { textId: string; state: 'started' | 'done' | 'failed' }) => void,
  ): { remove(): void };
};

export const loadSpeech = () => requireNativeModule<Speech>('OvraSpeech');

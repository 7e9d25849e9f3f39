import type { LoudnessReading, Recording } from './types';

type Microphone = {
  address: string;
  /** Whether it records, and its readings since it was last asked; `t` is now. */
  read(t: number): { isRecording: boolean; readings: LoudnessReading[] };
  /** Ends it, where it did not end by itself, and completes its file. */
  finish(): Promise<void>;
};

/** What every recording promises, whatever it is made with. It has just begun. */
export function recordingWith({ address, read, finish }: Microphone) {
  const startedAt = Date.now();
  const listeners = new Set<() => void>();
  let endedAt: number | null = null;
  let file: Promise<string> | null = null;

  function stop(): Promise<string> {
    file ??= finish().then(
      () => {
        endedAt ??= Date.now();
        return address;
      },
      (error) => {
        file = null;
        throw error;
      },
    );
    return file;
  }

  const recording: Recording = {
    address,
    status() {
      const durationMs = (endedAt ?? Date.now()) - startedAt;
      const reading = endedAt === null ? read(durationMs) : { isRecording: false, readings: [] };
      return { durationMs, ...reading };
    },
    onEnd(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    stop,
  };

  /** For a microphone that stops without being asked. */
  function endByItself() {
    if (file) return;
    endedAt = Date.now();
    stop().catch(() => undefined);
    for (const listener of listeners) listener();
  }

  return { recording, endByItself };
}

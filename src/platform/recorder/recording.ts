import type { LoudnessReading, Recording } from './types';

type Microphone = {
  address: string;
  isRecording(): boolean;
  takeLoudness(): LoudnessReading[];
  /** Ends it, where it did not end by itself, and completes its file. */
  finish(): Promise<void>;
};

/** What every recording promises, whatever it is made with. It has just begun. */
export function recordingWith({ address, isRecording, takeLoudness, finish }: Microphone) {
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
    status: () => ({
      isRecording: endedAt === null && isRecording(),
      durationMs: (endedAt ?? Date.now()) - startedAt,
    }),
    takeLoudness,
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

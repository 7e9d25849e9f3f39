import { logFailure } from '../log-failure';
import type { LoudnessReading, Recording } from './types';

type Microphone = {
  address: string;
  isRecording(): boolean;
  takeLoudness(): LoudnessReading[];
  /** Stops recording, unless it has ended already, and completes the file. */
  finish(): Promise<void>;
};

/** Wraps a microphone that has just started into a `Recording`. */
export function createRecording({ address, isRecording, takeLoudness, finish }: Microphone) {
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

  /** Call this when the microphone ends without `stop`. */
  function handleEnd() {
    if (file) return;
    endedAt = Date.now();
    stop().catch(logFailure('completing a recording'));
    for (const listener of listeners) listener();
  }

  return { recording, handleEnd };
}

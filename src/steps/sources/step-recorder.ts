import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { stepRecorder } from '@/platform/step-recorder';
import type { StepRecorder } from '@/platform/step-recorder/types';

let loading: Promise<StepRecorder | null> | undefined;

/** Loads the native recorder once. Null if this build has none, or if it failed to load. */
export function getStepRecorder(): Promise<StepRecorder | null> {
  loading ??= stepRecorder.load().catch((reason) => {
    logFailure('loading the step recorder')(reason);
    return null;
  });
  return loading;
}

/** The latest start of each owner. */
const starts = new Map<string, AbortController>();

/** A stop waits for a start that is under way, or the recording would go on after it. */
export const inRecorderTurn = oneAtATime();

/**
 * Registers a start before its first `await`: a permission dialog may delay it. The signal is aborted
 * when the recording is stopped or started again.
 */
export function beginRecorderStart(ownerId: string): AbortSignal {
  starts.get(ownerId)?.abort();
  const start = new AbortController();
  starts.set(ownerId, start);
  return start.signal;
}

function cancelStarts(ownerId: string | undefined) {
  for (const [owner, start] of starts) {
    if (ownerId === undefined || owner === ownerId) start.abort();
  }
}

/** Stops the recording of one owner, or any recording if no owner is given. */
export async function stopAndroidRecording(ownerId?: string): Promise<void> {
  cancelStarts(ownerId);
  await inRecorderTurn(async () => (await getStepRecorder())?.stopAsync(ownerId ?? null));
}

export async function forgetAndroidRecordingOwner(ownerId: string): Promise<void> {
  cancelStarts(ownerId);
  await inRecorderTurn(async () => (await getStepRecorder())?.forgetOwnerAsync(ownerId));
}

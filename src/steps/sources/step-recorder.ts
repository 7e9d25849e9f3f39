import { stepRecorder } from '@/platform/step-recorder';
import type { StepRecorder } from '@/platform/step-recorder/types';

let loading: Promise<StepRecorder | null> | undefined;

/** Null when this build has no recorder; a failed loading counts as that until the next start. */
export function loadStepRecorder(): Promise<StepRecorder | null> {
  loading ??= stepRecorder.load().catch(() => null);
  return loading;
}

/** The latest start of each owner. */
const starts = new Map<string, AbortController>();

/** To be called when a start is asked for: it may wait long for the person or the phone. */
export function beginRecorderStart(ownerId: string) {
  starts.get(ownerId)?.abort();
  const start = new AbortController();
  starts.set(ownerId, start);
  return {
    /** For as long as nobody stops the recording, or starts it again. */
    signal: start.signal,
    isOvertaken: () => starts.get(ownerId) !== start,
  };
}

function cancelStarts(ownerId: string | undefined) {
  for (const [owner, start] of starts) {
    if (ownerId === undefined || owner === ownerId) start.abort();
  }
}

/** Whoever travels goes on counting: a recording belongs to the time zone in which it was started. */
export async function takeStepRecorderTo(timeZone: string, ownerId: string): Promise<void> {
  const recorder = await loadStepRecorder();
  const status = await recorder?.getStatusAsync(ownerId);
  if (status?.availability === 'available') await recorder?.startAsync(ownerId, timeZone);
}

/** Stops the recording of one owner, or of everybody. */
export async function stopAndroidRecording(ownerId?: string): Promise<void> {
  cancelStarts(ownerId);
  await (await loadStepRecorder())?.stopAsync(ownerId ?? null);
}

export async function forgetAndroidRecordingOwner(ownerId: string): Promise<void> {
  cancelStarts(ownerId);
  await (await loadStepRecorder())?.forgetOwnerAsync(ownerId);
}

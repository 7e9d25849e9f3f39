import { stepRecorder } from '@/platform/step-recorder';
import type { StepRecorder } from '@/platform/step-recorder/types';

let loading: Promise<StepRecorder | null> | undefined;

/** Null when this build has no recorder; a failed loading counts as that until the next start. */
export function loadStepRecorder(): Promise<StepRecorder | null> {
  loading ??= stepRecorder.load().catch(() => null);
  return loading;
}

let stopsOfAll = 0;
const stopsOfOwner = new Map<string, number>();

let requests = 0;
const newestRequest = new Map<string, number>();

const stopsFor = (ownerId: string) => stopsOfOwner.get(ownerId) ?? 0;

function voidPendingStarts(ownerId: string | undefined) {
  if (ownerId === undefined) stopsOfAll += 1;
  else stopsOfOwner.set(ownerId, stopsFor(ownerId) + 1);
}

/** Call when a start is asked for; the answers change while it waits for the person or the phone. */
export function followStart(ownerId: string) {
  const ofAll = stopsOfAll;
  const ofOwner = stopsFor(ownerId);
  requests += 1;
  const request = requests;
  newestRequest.set(ownerId, request);
  return {
    isStopped: () => ofAll !== stopsOfAll || ofOwner !== stopsFor(ownerId),
    isOvertaken: () => newestRequest.get(ownerId) !== request,
  };
}

/** Whoever travels goes on counting: a recording belongs to the time zone in which it was started. */
export async function takeStepRecorderTo(timeZone: string, ownerId: string): Promise<void> {
  const recorder = await loadStepRecorder();
  const status = await recorder?.getStatusAsync(ownerId);
  if (status?.availability === 'available') await recorder?.startAsync(ownerId, timeZone);
}

/** Stops the recording of one owner, or of everybody. */
export async function stopStepRecorder(ownerId?: string): Promise<void> {
  voidPendingStarts(ownerId);
  await (await loadStepRecorder())?.stopAsync(ownerId ?? null);
}

export async function forgetStepRecorderOwner(ownerId: string): Promise<void> {
  voidPendingStarts(ownerId);
  await (await loadStepRecorder())?.forgetOwnerAsync(ownerId);
}

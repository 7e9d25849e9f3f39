import { configureStepsTask } from './background/background-steps';
import { forgetAndroidRecordingOwner, stopAndroidRecording } from './sources/step-recorder';
import { hideStepsNotification } from './steps-notification';

/** Ends all counting that outlives a screen. Signing in or out never fails through it. */
export async function stopStepTrackingSession(): Promise<void> {
  await Promise.allSettled([
    stopAndroidRecording(),
    configureStepsTask(null),
    hideStepsNotification(),
  ]);
}

/** For deleting an owner's data: what could not be forgotten has to be known. */
export async function forgetStepTrackingOwner(
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  await stopAndroidRecording(ownerId);
  await configureStepsTask(null, isCurrent);
  await forgetAndroidRecordingOwner(ownerId);
  await hideStepsNotification(isCurrent);
}

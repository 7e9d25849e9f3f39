import { logFailure } from '@/platform/log-failure';
import { configureStepsTask } from './background/background-steps';
import { forgetAndroidRecordingOwner, stopAndroidRecording } from './sources/step-recorder';
import { hideStepsNotification } from './steps-notification';

/** Stops recording, background task and notification at a change of account. Never rejects. */
export async function stopStepTrackingSession(): Promise<void> {
  await Promise.all([
    stopAndroidRecording().catch(logFailure('stopping the step recorder')),
    configureStepsTask(null).catch(logFailure('ending the background task of the steps')),
    hideStepsNotification(),
  ]);
}

/** Deletes an owner's recorded steps. Rejects on failure, so that the deletion is tried again. */
export async function forgetStepTrackingOwner(
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  await stopAndroidRecording(ownerId);
  if (isCurrent()) await configureStepsTask(null);
  await forgetAndroidRecordingOwner(ownerId);
  if (isCurrent()) await hideStepsNotification();
}

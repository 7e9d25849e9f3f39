import { configureStepsTask } from './background/background-steps';
import { forgetStepRecorderOwner, stopStepRecorder } from './sources/step-recorder';
import { hideStepsNotification } from './steps-notification';

/** Ends all counting that outlives a screen. Signing in or out never fails through it. */
export async function stopStepTrackingSession(): Promise<void> {
  await Promise.allSettled([stopStepRecorder(), configureStepsTask(null), hideStepsNotification()]);
}

/** For deleting an owner's data: what could not be forgotten has to be known. */
export async function forgetStepTrackingOwner(
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  await stopStepRecorder(ownerId);
  await configureStepsTask(null, isCurrent);
  await forgetStepRecorderOwner(ownerId);
  await hideStepsNotification(isCurrent);
}

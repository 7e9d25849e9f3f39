import { appState } from '@/platform/app-state';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import type { NightModule } from '@/platform/night-module/types';
import type { NightRef } from '../active-night/active-night-record';
import type { EpochListener } from './accelerometer-motion';

const DELIVERY_MS = 30_000;
const COLLECTING_CHECKS = 20;
const COLLECTING_CHECK_MS = 100;

/** False also if the call fails. */
async function succeeds(call: () => Promise<boolean>): Promise<boolean> {
  try {
    return (await call()) === true;
  } catch (error) {
    logFailure('calling the motion session')(error);
    return false;
  }
}

const isCollecting = (module: NightModule, { ownerId, startedAt }: NightRef) =>
  succeeds(() => module.isCollectingAsync(ownerId, startedAt));

/** Waits up to two seconds for the sensor's first readings. */
async function waitForCollecting(module: NightModule, night: NightRef): Promise<boolean> {
  for (let check = 1; check < COLLECTING_CHECKS; check += 1) {
    if (await isCollecting(module, night)) return true;
    await new Promise((resolve) => setTimeout(resolve, COLLECTING_CHECK_MS));
  }
  return isCollecting(module, night);
}

/** Starts or resumes the module's session. False if it does not collect readings. */
export async function beginSession(
  module: NightModule,
  night: NightRef,
  { resumeOnly, signal }: { resumeOnly: boolean; signal: AbortSignal },
): Promise<boolean> {
  const { ownerId, startedAt } = night;
  const hasStarted = await succeeds(async () => {
    const generation = await module.samplingGenerationAsync();
    const isAvailable = await module.availableAsync();
    if (!isAvailable || signal.aborted) return false;
    return resumeOnly
      ? module.resumeAsync(ownerId, startedAt)
      : module.startGuardedAsync(ownerId, startedAt, generation);
  });
  if (!hasStarted) return false;
  if (await waitForCollecting(module, night)) return true;
  await module.stopAsync(ownerId, startedAt).catch(logFailure('stopping the motion session'));
  return false;
}

/**
 * Delivers each minute of the module's session once. Resumes a session that the phone interrupted
 * when the application comes to the front. The signal ends the delivery, not the session.
 */
export function followSession(
  module: NightModule,
  night: NightRef,
  onEpochs: EpochListener,
  signal: AbortSignal,
) {
  const { ownerId, startedAt } = night;
  let isReading = false;
  let lastImportedMinute = -1;

  const resume = async () =>
    (await succeeds(() => module.isSessionActiveAsync(ownerId, startedAt))) &&
    !signal.aborted &&
    (await succeeds(() => module.resumeAsync(ownerId, startedAt))) &&
    (await waitForCollecting(module, night));

  async function read() {
    const isInFront = appState.current() !== 'background';
    if (isInFront && !(await isCollecting(module, night)) && !(await resume())) return;
    const epochs = await module.readAsync(ownerId, startedAt);
    const newEpochs = epochs.filter(({ t }) => t > lastImportedMinute);
    if (signal.aborted || newEpochs.length === 0) return;
    lastImportedMinute = newEpochs.at(-1)?.t ?? lastImportedMinute;
    onEpochs(newEpochs);
  }

  async function deliver() {
    if (isReading) return;
    isReading = true;
    // The next delivery includes what this one could not read.
    await read().catch(logFailure('reading the motion session'));
    isReading = false;
  }

  const unsubscribe = nowAndOnReturn(deliver);
  const timer = setInterval(deliver, DELIVERY_MS);
  signal.addEventListener('abort', () => {
    clearInterval(timer);
    unsubscribe();
  });
}

import { appState } from '@/platform/app-state';
import type { NightModule } from '@/platform/night-module/types';
import type { NightName } from '../tonight/record/active-night-record';
import type { EpochListener } from './accelerometer-motion';

const DELIVERY_MS = 30_000;
const CHECKS = 20;
const CHECK_MS = 100;

/** A step that fails did not succeed. */
async function succeeds(step: () => Promise<boolean>): Promise<boolean> {
  try {
    return (await step()) === true;
  } catch {
    return false;
  }
}

const isCollecting = (module: NightModule, { ownerId, startedAt }: NightName) =>
  succeeds(() => module.isCollectingAsync(ownerId, startedAt));

/** The sensor takes a moment to begin. */
async function startsCollecting(module: NightModule, night: NightName): Promise<boolean> {
  for (let check = 1; check < CHECKS; check += 1) {
    if (await isCollecting(module, night)) return true;
    await new Promise((resolve) => setTimeout(resolve, CHECK_MS));
  }
  return isCollecting(module, night);
}

/** Has the module measure the night, or go on with it; false when it does not. */
export async function beginSession(
  module: NightModule,
  night: NightName,
  { resumeOnly, signal }: { resumeOnly: boolean; signal: AbortSignal },
): Promise<boolean> {
  const { ownerId, startedAt } = night;
  const begins = await succeeds(async () => {
    const generation = await module.samplingGenerationAsync();
    const isAvailable = await module.availableAsync();
    if (!isAvailable || signal.aborted) return false;
    return resumeOnly
      ? module.resumeAsync(ownerId, startedAt)
      : module.startGuardedAsync(ownerId, startedAt, generation);
  });
  if (!begins) return false;
  if (await startsCollecting(module, night)) return true;
  await module.stopAsync(ownerId, startedAt).catch(() => undefined);
  return false;
}

/**
 * Hands over each minute that the module has measured, once. A session that the phone interrupted
 * goes on when the application comes to the front. The signal ends this, and not the session.
 */
export function followSession(
  module: NightModule,
  night: NightName,
  onEpochs: EpochListener,
  signal: AbortSignal,
) {
  const { ownerId, startedAt } = night;
  let isReading = false;
  let lastT = -1;

  const resumes = async () =>
    (await succeeds(() => module.isSessionActiveAsync(ownerId, startedAt))) &&
    !signal.aborted &&
    (await succeeds(() => module.resumeAsync(ownerId, startedAt))) &&
    (await startsCollecting(module, night));

  async function read() {
    const isInFront = appState.current() !== 'background';
    if (isInFront && !(await isCollecting(module, night)) && !(await resumes())) return;
    const epochs = await module.readAsync(ownerId, startedAt);
    const newEpochs = epochs.filter(({ t }) => t > lastT);
    if (signal.aborted || newEpochs.length === 0) return;
    lastT = newEpochs.at(-1)?.t ?? lastT;
    onEpochs(newEpochs);
  }

  async function deliver() {
    if (isReading) return;
    isReading = true;
    // What cannot be read now is read the next time.
    await read().catch(() => undefined);
    isReading = false;
  }

  void deliver();
  const timer = setInterval(deliver, DELIVERY_MS);
  const unsubscribe = appState.subscribe((state) => {
    if (state === 'active') void deliver();
  });
  signal.addEventListener('abort', () => {
    clearInterval(timer);
    unsubscribe();
  });
}

import { accelerometer } from '@/platform/accelerometer';
import type { Acceleration, Accelerometer } from '@/platform/accelerometer/types';
import type { PageMotion } from '@/platform/step-sensors/types';
import {
  type ActivityEpoch,
  buildEpochs,
  EPOCH_MS,
  epochStart,
  type MotionSample,
} from './activity-epochs';
import { MotionPeakDetector } from './motion-peak-detector';

const DELIVERY_MS = 30_000;
const METRES_PER_G = 9.81;

export type EpochListener = (epochs: ActivityEpoch[]) => void;

export const hasAccelerometer = () => accelerometer.isAvailable().catch(() => false);

/** How far the length of a reading is from 1 g, which a phone at rest measures. */
const motionMagnitude = ({ x, y, z }: Acceleration) => Math.abs(Math.hypot(x, y, z) - 1);

/** Without the native module: measures while the application is in front, until the signal aborts. */
export function followAccelerometer(
  onEpochs: EpochListener,
  signal: AbortSignal,
  subscribe: Accelerometer['subscribe'] = accelerometer.subscribe,
) {
  const peaks = new MotionPeakDetector();
  let samples: MotionSample[] = [];

  const stopListening = subscribe((reading) => {
    const t = Date.now();
    samples.push({
      t,
      magnitude: motionMagnitude(reading),
      peakMagnitude: peaks.add(t, reading),
    });
  });

  function deliverBefore(minute: number) {
    const epochs = buildEpochs(samples.filter(({ t }) => t < minute));
    samples = samples.filter(({ t }) => t >= minute);
    if (epochs.length > 0) onEpochs(epochs);
  }
  const timer = setInterval(() => deliverBefore(epochStart(Date.now())), DELIVERY_MS);

  signal.addEventListener('abort', () => {
    stopListening();
    clearInterval(timer);
    deliverBefore(epochStart(Date.now()) + EPOCH_MS);
  });
}

/** The same with the motion sensor of a web page. False if it is not allowed. Not used by a screen yet. */
export async function followPageMotion(
  motion: PageMotion,
  onEpochs: EpochListener,
  signal: AbortSignal,
): Promise<boolean> {
  if ((await motion.requestPermission()) !== 'granted' || signal.aborted) return false;
  followAccelerometer(onEpochs, signal, (listener) =>
    motion.listen(({ x, y, z }) =>
      listener({ x: x / METRES_PER_G, y: y / METRES_PER_G, z: z / METRES_PER_G }),
    ),
  );
  return true;
}

import { accelerometer } from '@/platform/accelerometer';
import {
  type ActivityEpoch,
  buildEpochs,
  EPOCH_MS,
  epochStart,
  type MotionSample,
} from './activity-epochs';
import { peakDetector } from './motion-peaks';

const DELIVERY_MS = 30_000;

export type EpochListener = (epochs: ActivityEpoch[]) => void;

export const hasAccelerometer = () => accelerometer.isAvailable().catch(() => false);

/** Measures how the phone moves while the application is in front, until the signal ends that. */
export function followAccelerometer(onEpochs: EpochListener, signal: AbortSignal) {
  const peakOf = peakDetector();
  let samples: MotionSample[] = [];

  const stopListening = accelerometer.subscribe((reading) => {
    const t = Date.now();
    const magnitude = Math.abs(Math.hypot(reading.x, reading.y, reading.z) - 1);
    samples.push({ t, magnitude, peakMagnitude: peakOf(t, reading) });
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

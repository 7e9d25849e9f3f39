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

export const canFeelMotion = () => accelerometer.isAvailable().catch(() => false);

/** Feels the phone move while the application is in front. Returns a function that stops. */
export function feelMotion(onEpochs: EpochListener): () => void {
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

  return () => {
    stopListening();
    clearInterval(timer);
    deliverBefore(epochStart(Date.now()) + EPOCH_MS);
  };
}

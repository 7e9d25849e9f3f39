import type { Acceleration, Accelerometer } from '../accelerometer/types';
import { has } from './equipment';

const LYING_STILL: Acceleration = { x: 0, y: 0, z: 1 };

let reading = LYING_STILL;

export const accelerometerService: Accelerometer = {
  isAvailable: async () => has('accelerometer'),
  subscribe(listener) {
    const timer = setInterval(() => listener(reading), 250);
    return () => clearInterval(timer);
  },
};

/** How the phone is held or moved, from now on. */
export const motion = {
  feel: (next: Acceleration) => {
    reading = next;
  },
  lieStill: () => {
    reading = LYING_STILL;
  },
};

import { logFailure } from '../log-failure';
import type { Accelerometer } from './types';

const load = async () => (await import('expo-sensors')).Accelerometer;

export const accelerometer: Accelerometer = {
  isAvailable: async () => (await load()).isAvailableAsync(),
  subscribe(listener) {
    let stopped = false;
    let stop: (() => void) | undefined;
    load()
      .then((sensor) => {
        if (stopped) return;
        sensor.setUpdateInterval(250);
        const subscription = sensor.addListener(({ x, y, z }) => listener({ x, y, z }));
        stop = () => subscription.remove();
      })
      .catch(logFailure('starting the accelerometer'));
    return () => {
      stopped = true;
      stop?.();
    };
  },
};

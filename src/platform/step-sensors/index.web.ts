/*
 * Offers the motion sensor of a web page as the source of steps. Support is tested before anything
 * touches `DeviceMotionEvent`, then permission is settled, and only then do readings flow to a
 * listener until it unsubscribes. Screen lock and local storage are separate helpers that share no
 * state with the sensor.
 */
import type { PageMotion, StepSensors } from './types';

const isSupported = () =>
  typeof window !== 'undefined' &&
  typeof document !== 'undefined' &&
  'DeviceMotionEvent' in window &&
  window.isSecureContext;

/** `DeviceMotionEvent.requestPermission`, which only some browsers have. */
function permissionRequest(): (() => Promise<unknown>) | null {
  if (!isSupported() || !('requestPermission' in DeviceMotionEvent)) return null;
  const { requestPermission } = DeviceMotionEvent;
  // Taken off its class, the function would lose its `this`, so it is called with
  // `DeviceMotionEvent` again.
  return typeof requestPermission === 'function'
    ? () => requestPermission.call(DeviceMotionEvent)
    : null;
}

const motion: PageMotion = {
  isSupported,
  needsPermission: () => permissionRequest() !== null,
  async requestPermission() {
    if (!isSupported()) return 'unsupported';
    const request = permissionRequest();
    // Without a request function there is nothing to ask, which counts as granted.
    if (!request) return 'granted';
    try {
      return (await request()) === 'granted' ? 'granted' : 'denied';
    } catch {
      // A rejected request is no answer from the user, so it is kept apart from "denied".
      return 'prompt';
    }
  },
  listen(onReading) {
    const onMotion = ({ accelerationIncludingGravity, acceleration }: DeviceMotionEvent) => {
      const { x, y, z } = accelerationIncludingGravity ?? acceleration ?? {};
      // A device without the sensor may send events with null axes. Testing the type drops those
      // but keeps a genuine 0.
      if (typeof x !== 'number' || typeof y !== 'number' || typeof z !== 'number') return;
      onReading({ t: performance.now(), x, y, z });
    };
    window.addEventListener('devicemotion', onMotion);
    return () => window.removeEventListener('devicemotion', onMotion);
  },
  canKeepAwake: () => isSupported() && 'wakeLock' in navigator,
  async keepAwake() {
    const lock = await navigator.wakeLock.request('screen');
    return () => void lock.release();
  },
  readText: (key) => localStorage.getItem(key),
  writeText: (key, text) =>
    text === null ? localStorage.removeItem(key) : localStorage.setItem(key, text),
};

export const stepSensors: StepSensors = { mode: 'browser', motion };

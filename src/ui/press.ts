import type { GestureResponderEvent } from 'react-native';
import { haptics } from '@/platform/haptics';

/** The style of a control while it is pressed. */
export const pressed = { opacity: 0.75 } as const;

/** Haptic feedback for a press. */
export function acknowledgePress() {
  haptics.tick();
}

const DOUBLE_TAP_MS = 350;
const FINGERTIP = 40;

// Global, since the first tap can replace the control under the finger by another one.
let lastTap = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0 };

/** Whether a press is the second one of a double tap, which counts as one press. */
export function isDoubleTap({ nativeEvent }: GestureResponderEvent): boolean {
  // In browsers, key presses have no native event, except on real buttons.
  if (!nativeEvent) return false;

  // Browsers count successive clicks in `detail`.
  if ('detail' in nativeEvent) return Number(nativeEvent.detail) > 1;

  // Presses by a screen reader have no position.
  const { timestamp: at, pageX: x, pageY: y } = nativeEvent;
  if (x === undefined) return false;
  const before = lastTap;
  lastTap = { at, x, y };
  return at - before.at < DOUBLE_TAP_MS && Math.hypot(x - before.x, y - before.y) < FINGERTIP;
}

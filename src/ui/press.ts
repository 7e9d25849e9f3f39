import type { GestureResponderEvent } from 'react-native';
import { haptics } from '@/platform/haptics';

/** How a control looks while a finger is on it. */
export const pressed = { opacity: 0.75 } as const;

/** Tells the finger that the control has felt it. */
export function acknowledgePress() {
  haptics.tick();
}

const DOUBLE_TAP_MS = 350;
const FINGERTIP = 40;

// One for the whole application: the first tap may have put another control under the finger.
let lastTap = { at: Number.NEGATIVE_INFINITY, x: 0, y: 0 };

/** Whether a press is only the second half of a double tap, which is one press. */
export function isDoubleTap({ nativeEvent }: GestureResponderEvent): boolean {
  // Of a key a browser tells nothing here, unless it pressed a real button.
  if (!nativeEvent) return false;

  // A browser counts the clicks of a finger or a mouse itself.
  if ('detail' in nativeEvent) return Number(nativeEvent.detail) > 1;

  // A screen reader presses without a finger, and so without a place.
  const { timestamp: at, pageX: x, pageY: y } = nativeEvent;
  if (x === undefined) return false;
  const before = lastTap;
  lastTap = { at, x, y };
  return at - before.at < DOUBLE_TAP_MS && Math.hypot(x - before.x, y - before.y) < FINGERTIP;
}

import type { GestureResponderEvent } from 'react-native';
import { haptics } from '@/platform/haptics';

/** The style of a control while it is pressed. */
export const pressed = { opacity: 0.75 } as const;

/** Haptic feedback for a press. */
export function acknowledgePress() {
  haptics.tick();
}

const DOUBLE_TAP_MS = 350;
// Neighbouring weekdays of an alarm are 35 apart on the narrowest phones.
const FINGERTIP = 20;
/** Shorter than anybody's reaction to what a tap has done. */
const REACTION_MS = 100;

// Global, since the first tap can replace the control under the finger by another one. Only a tap that
// counts is kept: otherwise a row of quick taps would be one press.
let lastTap = {
  control: null as unknown,
  at: Number.NEGATIVE_INFINITY,
  x: 0,
  y: 0,
  doneAt: Number.NEGATIVE_INFINITY,
};

/**
 * Whether a press is the second one of a double tap, which counts as one press. So is a later one that
 * was made because a slow phone had not shown anything yet.
 */
export function isDoubleTap(event: GestureResponderEvent): boolean {
  const { nativeEvent, currentTarget: control } = event;
  // In browsers, key presses have no native event, except on real buttons.
  if (!nativeEvent) return false;

  // Browsers count successive clicks in `detail`, from 1. It is 0 for a key.
  if ('detail' in nativeEvent) {
    const clicks = Number(nativeEvent.detail);
    return clicks > 0 && clicks % 2 === 0;
  }

  // Presses by a screen reader have no time and no position.
  const { timestamp: at = performance.now(), pageX: x, pageY: y } = nativeEvent;
  // On a wide button, the second tap may land far from the first.
  const isSameControl = control && control === lastTap.control;
  const isNear = isSameControl || Math.hypot(x - lastTap.x, y - lastTap.y) < FINGERTIP;
  const hasWaited = performance.now() - lastTap.doneAt < REACTION_MS;
  if (isNear && (hasWaited || at - lastTap.at < DOUBLE_TAP_MS)) return true;
  const tap = { control, at, x, y, doneAt: Number.POSITIVE_INFINITY };
  lastTap = tap;
  // The timer waits until what the tap has started is rendered.
  setTimeout(() => {
    tap.doneAt = performance.now();
  }, REACTION_MS);
  return false;
}

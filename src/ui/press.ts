import { haptics } from '@/platform/haptics';

/** How a control looks while a finger is on it. */
export const pressed = { opacity: 0.75 } as const;

/** Tells the finger that the control has felt it. */
export function acknowledgePress() {
  haptics.tick();
}

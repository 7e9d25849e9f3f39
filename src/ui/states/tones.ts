import type { ColorRole } from '../theme';

/** "demo" marks the sample data that is shown before signing in. */
export const TONES = {
  info: 'info',
  warning: 'warning',
  danger: 'danger',
  success: 'success',
  demo: 'domainSleep',
  neutral: 'textMuted',
} as const satisfies Record<string, ColorRole>;

export type StatusTone = keyof typeof TONES;

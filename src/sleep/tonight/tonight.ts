import type { sleep } from '@/i18n/he/sleep';
import type { DateKey } from '@/store/days';
import type { ActiveNight } from '../night/active-night-record';

/** Why somebody was woken; the text that says so stands under it in `strings.sleep.alarm`. */
export type WakeReason = keyof typeof sleep.alarm;

/** What everybody who shows the night knows of it. It outlives every screen. */
export type Tonight = {
  /** The night that somebody sleeps now; null when nobody does, undefined until that is known. */
  night: Pick<ActiveNight, 'ownerId' | 'startedAt' | 'alarm'> | null | undefined;
  /** What was pressed and still goes on. Until it ends, every other press does nothing. */
  working: 'start' | 'finish' | 'cancel' | 'measure' | 'record' | null;
  /** What came of the last press, when it was not what was asked for. */
  trouble: 'not-read' | 'not-started' | 'not-measured' | 'not-finished' | 'still-finishing' | null;
  isMeasured: boolean;
  recording: 'runs' | 'ended-early' | 'refused' | null;
  ringing: WakeReason | null;
  /** In ms. */
  snoozedUntil: number | null;
  /** The day of the night that was stored last. */
  savedDate: DateKey | null;
  /** Whether its recordings are being listened to. */
  listening: 'runs' | 'failed' | null;
};

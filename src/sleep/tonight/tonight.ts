import type { WakeNote } from '../alarm/wake-moment';
import type { ActiveNight } from './record/active-night-record';
import type { FinishedNight } from './record/finish-night';

export type RunningNight = Pick<ActiveNight, 'ownerId' | 'startedAt' | 'alarm' | 'alarmChosenAt'>;

/** What was pressed and still goes on. */
export type NightAction = 'start' | 'finish' | 'cancel' | 'measure' | 'record';

/** What everybody who shows the night knows of it. It outlives every screen. */
export type Tonight = {
  /** The night that somebody sleeps now; null when nobody does, undefined until that is known. */
  night: RunningNight | null | undefined;
  /** It runs for so long that somebody must have forgotten it. */
  isStale: boolean;
  missingMinutes: number;
  /** Until it ends, every other press does nothing. */
  working: NightAction | null;
  /** What keeps the night from being as it was asked for. */
  problem: 'not-read' | 'not-started' | 'not-measured' | 'not-finished' | 'still-finishing' | null;
  /** Null until that is known. */
  isMeasured: boolean | null;
  recording: 'runs' | 'paused' | 'ended-early' | 'refused' | null;
  ringing: WakeNote | null;
  snoozed: { until: number; note: WakeNote } | null;
  /** The night that ended last. */
  saved: ({ startedAt: number } & FinishedNight) | null;
  /** Of the recordings of the stored nights. */
  analysis: 'runs' | 'failed' | null;
};

export const INITIAL_TONIGHT: Tonight = {
  night: undefined,
  isStale: false,
  missingMinutes: 0,
  working: null,
  problem: null,
  isMeasured: null,
  recording: null,
  ringing: null,
  snoozed: null,
  saved: null,
  analysis: null,
};

/** What is true of no night but the one that ended. */
export const NIGHT_OVER = {
  night: null,
  isStale: false,
  missingMinutes: 0,
  problem: null,
  isMeasured: null,
  recording: null,
  ringing: null,
  snoozed: null,
} satisfies Partial<Tonight>;

import type { ActiveNight } from '../active-night/active-night-record';
import type { WakeNote } from '../alarm/wake-moment';
import type { FinishedNight } from './record/commit-finished-night';

export type RunningNight = Pick<ActiveNight, 'ownerId' | 'startedAt' | 'alarm' | 'alarmChosenAt'>;

/** Actions that run one at a time. */
export type NightAction = 'start' | 'finish' | 'cancel' | 'measure' | 'record';

/** The state of the current night, shared by all screens. */
export type Tonight = {
  /** null without an active night, undefined until that was read. */
  night: RunningNight | null | undefined;
  /** Started more than 16 hours ago, and never finished. */
  isStale: boolean;
  missingMinutes: number;
  /** The running action. Others are ignored until it ends. */
  working: NightAction | null;
  problem: 'not-read' | 'not-started' | 'not-measured' | 'not-finished' | 'still-finishing' | null;
  /** null until known. */
  isMeasured: boolean | null;
  recording: 'runs' | 'paused' | 'ended-early' | 'refused' | null;
  ringing: WakeNote | null;
  snoozed: { until: number; note: WakeNote } | null;
  /** The last night that was finished. */
  saved: ({ startedAt: number } & FinishedNight) | null;
  /** For a second. "Good night" then stands where the night was ended, and a second press may follow. */
  hasJustEnded: boolean;
  /** Progress of the recordings' analysis. */
  analysis: 'runs' | 'failed' | null;
};

/** Resets what belongs to a night that has ended. */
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

export const INITIAL_TONIGHT: Tonight = {
  ...NIGHT_OVER,
  night: undefined,
  working: null,
  saved: null,
  hasJustEnded: false,
  analysis: null,
};

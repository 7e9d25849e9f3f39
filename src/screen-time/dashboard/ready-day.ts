import type { ScreenTimeDay } from '../screen-time-day';

/** A day that was measured. */
export type ReadyDay = Extract<ScreenTimeDay, { status: 'ready' }>;

import type { ScreenTimeDay } from '../screen-time-day';

/** A day with a measurement. */
export type ReadyDay = Extract<ScreenTimeDay, { status: 'ready' }>;

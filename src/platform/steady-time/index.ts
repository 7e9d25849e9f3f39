/*
 * Reads the time from `performance.now()`, so only the difference between two readings means
 * anything.
 */
import type { SteadyTime } from './types';

export const steadyTime: SteadyTime = () => performance.now();

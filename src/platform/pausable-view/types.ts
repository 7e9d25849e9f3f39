import type { ActivityProps, ReactNode } from 'react';

/**
 * While it is hidden, what changes in it is drawn when there is nothing else to do, and its effects
 * are ended. Unlike React's own `Activity` it can still be seen wherever nothing covers it.
 */
export type PausableViewComponent = (props: ActivityProps) => ReactNode;

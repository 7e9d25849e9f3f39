import type { PropsWithChildren, ReactNode } from 'react';
import type { HostInstance } from 'react-native';

/** A view with this heading has appeared on the screen. Returns what to do when it goes. */
export type ShowHeading = (heading: HostInstance) => () => void;

/**
 * Around each screen: whoever hears it, or uses the keyboard, goes on from the heading of what has
 * opened, and after going back from what had opened it.
 */
export type ScreenFocusComponent = (props: PropsWithChildren<{ isInFront: boolean }>) => ReactNode;

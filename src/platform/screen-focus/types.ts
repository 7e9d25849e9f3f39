import type { PropsWithChildren, ReactNode } from 'react';
import type { HostInstance } from 'react-native';

/** Reports the heading of a view that has appeared. Call the returned function when it disappears. */
export type ShowHeading = (heading: HostInstance) => () => void;

/**
 * Wraps each screen. Moves the focus of keyboards and screen readers to the heading of a screen that
 * opens, and after going back to the element that had opened it.
 */
export type ScreenFocusComponent = (props: PropsWithChildren<{ isInFront: boolean }>) => ReactNode;

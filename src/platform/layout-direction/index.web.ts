/*
 * Sets the page's direction to right-to-left and its language to Hebrew.
 */
import type { LayoutDirection } from './types';

export const layoutDirection: LayoutDirection = {
  forceRightToLeft() {
    document.documentElement.dir = 'rtl';
    document.documentElement.lang = 'he';
  },
};

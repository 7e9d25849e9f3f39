/*
 * Switches the phone's layout to right-to-left, unless it already runs that way.
 */
import { I18nManager } from 'react-native';
import type { LayoutDirection } from './types';

export const layoutDirection: LayoutDirection = {
  forceRightToLeft() {
    I18nManager.allowRTL(true);
    if (!I18nManager.isRTL) I18nManager.forceRTL(true);
  },
};

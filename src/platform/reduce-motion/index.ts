/*
 * Reads the phone's setting for reduced motion through React Native, and wraps its subscription
 * object into a plain unsubscriber.
 */
import { AccessibilityInfo } from 'react-native';
import type { ReduceMotion } from './types';

export const reduceMotion: ReduceMotion = {
  isEnabled: () => AccessibilityInfo.isReduceMotionEnabled(),
  subscribe: (listener) => {
    const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', listener);
    return () => subscription.remove();
  },
};

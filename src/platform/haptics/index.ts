import * as ExpoHaptics from 'expo-haptics';
import type { Haptics } from './types';

export const haptics: Haptics = {
  tick: () => {
    ExpoHaptics.selectionAsync().catch(() => undefined);
  },
  success: () => {
    const { Success } = ExpoHaptics.NotificationFeedbackType;
    ExpoHaptics.notificationAsync(Success).catch(() => undefined);
  },
};

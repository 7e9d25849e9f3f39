/*
 * Carries out the application's requests to the phone with React Native's own modules. It keeps no
 * state; the dialog alone needs its callbacks turned into a promise.
 */
import { AccessibilityInfo, Alert, Linking, Share } from 'react-native';
import type { System } from './types';

const styles = { cancel: 'cancel', destructive: 'destructive' } as const;

export const system: System = {
  async openAddress(address) {
    await Linking.openURL(address);
  },
  // The result, which tells whether the sheet was dismissed, is dropped, so cancelling resolves
  // like sharing.
  async share({ title, message }) {
    await Share.share({ title, message }, { dialogTitle: title });
  },
  // The first callback settles the promise: a press gives the button's id, a dismissal null.
  ask: ({ title, message, buttons }) =>
    new Promise((resolve) => {
      Alert.alert(
        title,
        message,
        buttons.map(({ id, label, kind }) => ({
          text: label,
          style: kind && styles[kind],
          onPress: () => resolve(id),
        })),
        { cancelable: true, onDismiss: () => resolve(null) },
      );
    }),
  announce: (text) => AccessibilityInfo.announceForAccessibility(text),
  focusOn: (part) => AccessibilityInfo.sendAccessibilityEvent(part, 'focus'),
  openApplicationSettings: () => Linking.openSettings(),
};

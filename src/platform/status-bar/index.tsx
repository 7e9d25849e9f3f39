/*
 * Passes the wanted icon colour straight to Expo's status bar.
 */
import { StatusBar as PhoneStatusBar } from 'expo-status-bar';
import type { StatusBarProps } from './types';

export function StatusBar({ content }: StatusBarProps) {
  return <PhoneStatusBar style={content} />;
}

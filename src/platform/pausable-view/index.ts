/*
 * Checks the router's `ActivityContents` against the props type shared by both platforms.
 */
import { ActivityContents } from 'expo-router/build/views/ActivityContents';
import type { PausableViewComponent } from './types';

export const PausableView: PausableViewComponent = ActivityContents;

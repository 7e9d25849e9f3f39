// The package names its files one by one, so nobody else chooses the browser's.
import { ActivityContents } from 'expo-router/build/views/ActivityContents.web.js';
import type { PausableViewComponent } from './types';

export const PausableView: PausableViewComponent = ActivityContents;

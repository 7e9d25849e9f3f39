/*
 * Provides expo-router's internal `ActivityContents` under the type `RestingPart`.
 */
import { ActivityContents } from 'expo-router/build/views/ActivityContents';
import type { RestingPart } from './types';

export const Resting: RestingPart = ActivityContents;

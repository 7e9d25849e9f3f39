import { openDatabaseAsync } from 'expo-sqlite';
import { openOnce } from './connection';
import { reportingFullDisk } from './full-disk';
import type { IsReplaceable } from './types';

export const database = reportingFullDisk(openOnce((name) => openDatabaseAsync(name)));

/** What replaces it on a phone keeps nothing, and says so. */
export const isReplaceable: IsReplaceable = async () => true;

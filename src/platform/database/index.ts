import { openDatabaseAsync } from 'expo-sqlite';
import { openOnce } from './connection';
import { reportingFullDisk } from './full-disk';

export const database = reportingFullDisk(openOnce((name) => openDatabaseAsync(name)));

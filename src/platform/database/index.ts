import { openDatabaseAsync } from 'expo-sqlite';
import { openOnce } from './connection';
import { noticingFullDisk } from './full-disk';

export const database = noticingFullDisk(openOnce((name) => openDatabaseAsync(name)));

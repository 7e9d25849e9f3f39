import { openDatabaseAsync } from 'expo-sqlite';
import { openOnce } from './connection';

export const database = openOnce((name) => openDatabaseAsync(name));

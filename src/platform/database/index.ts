import { openOnce } from './connection';

export const database = openOnce(async (name) => {
  const { openDatabaseAsync } = await import('expo-sqlite');
  return openDatabaseAsync(name);
});

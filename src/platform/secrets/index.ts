/*
 * Passes each operation to expo-secure-store, imported on demand; a failed import rejects the
 * operation too.
 */
import type { Secrets } from './types';

const load = () => import('expo-secure-store');

export const secrets: Secrets = {
  get: async (key) => (await load()).getItemAsync(key),
  set: async (key, value) => (await load()).setItemAsync(key, value),
  remove: async (key) => (await load()).deleteItemAsync(key),
};

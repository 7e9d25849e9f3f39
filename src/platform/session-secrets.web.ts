/*
 * Keeps the strings in sessionStorage, with exceptions turned into rejections by `async`.
 */
import type { Secrets } from './secrets/types';

export const sessionSecrets: Secrets = {
  get: async (key) => sessionStorage.getItem(key),
  set: async (key, value) => sessionStorage.setItem(key, value),
  remove: async (key) => sessionStorage.removeItem(key),
};

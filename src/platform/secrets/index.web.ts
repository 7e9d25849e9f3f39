/*
 * Keeps the strings in localStorage; `async` turns anything it throws into a rejection.
 */
import type { Secrets } from './types';

export const secrets: Secrets = {
  get: async (key) => localStorage.getItem(key),
  set: async (key, value) => localStorage.setItem(key, value),
  remove: async (key) => localStorage.removeItem(key),
};

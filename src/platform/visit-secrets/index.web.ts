/*
 * Keeps the entries in the tab's session storage, where async functions turn a storage exception
 * into a rejection.
 */
import type { VisitSecrets } from './types';

export const visitSecrets: VisitSecrets = {
  get: async (key) => sessionStorage.getItem(key),
  set: async (key, value) => sessionStorage.setItem(key, value),
  remove: async (key) => sessionStorage.removeItem(key),
};

import { LANGUAGE } from './he/language';

/**
 * Alphabetical order of names. Faster on phones than `localeCompare`, which resolves the locale
 * each time.
 */
export const { compare: compareNames } = new Intl.Collator(LANGUAGE);

import { LANGUAGE } from './he/language';

/** Names as a list has them. A phone looks the language up again for each `localeCompare`. */
export const { compare: compareNames } = new Intl.Collator(LANGUAGE);

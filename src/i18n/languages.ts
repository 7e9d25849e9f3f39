import { he, type Strings } from './he';

/** Not used by a screen yet. */
export const SUPPORTED_LANGUAGES = ['he'] as const;

/** English is not translated yet, and uses the Hebrew texts. */
export const dictionaries: ReadonlyMap<string, Strings> = new Map([
  ['he', he],
  ['en', he],
]);

export function getStrings(language = 'he'): Strings {
  return dictionaries.get(language) ?? he;
}

/** Not used by a screen yet: the layout always runs from the right. */
export function isRtl(language: string): boolean {
  return language === 'he';
}

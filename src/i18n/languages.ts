import { he, type Strings } from './he';

export const SUPPORTED_LANGUAGES = ['he'] as const;

/** English is not translated yet, and uses the Hebrew texts. */
export const dictionaries: ReadonlyMap<string, Strings> = new Map([
  ['he', he],
  ['en', he],
]);

export function getStrings(language = 'he'): Strings {
  return dictionaries.get(language) ?? he;
}

export function isRtl(language: string): boolean {
  return language === 'he';
}

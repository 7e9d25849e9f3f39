import { ones } from './he/counted';

const ONE = /^\u2066?1\u2069?$/;

/**
 * Puts values into a text's "{places}"; a place without a value becomes empty. One is written as
 * one: "{days} ימים" with 1 is "יום אחד". The words for one are in `he/counted.ts`.
 */
export function fill(text: string, values: Record<string, string | number>): string {
  let sentence = text;
  for (const [place, value] of Object.entries(values)) {
    if (ONE.test(String(value))) sentence = writeOne(sentence, `{${place}}`);
  }
  return sentence.replace(/\{(\w+)\}/g, (_, place: string) => String(values[place] ?? ''));
}

function writeOne(text: string, place: string): string {
  for (const [many, one] of ones) {
    const phrase = many.replace('#', place);
    // "ב-1" has a hyphen, and "בדקה" has none.
    if (text.includes(phrase)) return text.replace(`-${phrase}`, one).replace(phrase, one);
  }
  return text;
}

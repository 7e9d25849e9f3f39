import { singulars } from './he/counted';

const ONE = /^\u2066?1\u2069?$/;

/**
 * Replaces the "{placeholders}" of a text; those without a value become empty. With the value 1, a
 * counted noun becomes singular: "{days} ימים" is "יום אחד". The forms are in `he/counted.ts`.
 */
export function fill(text: string, values: Record<string, string | number>): string {
  let sentence = text;
  for (const [name, value] of Object.entries(values)) {
    if (ONE.test(String(value))) sentence = toSingular(sentence, `{${name}}`);
  }
  return sentence.replace(/\{(\w+)\}/g, (_, name: string) => String(values[name] ?? ''));
}

function toSingular(text: string, placeholder: string): string {
  for (const [many, one] of singulars) {
    const phrase = many.replace('#', placeholder);
    // The hyphen of "ב-1" goes too: "ב-{minutes} דקות" becomes "בדקה אחת".
    if (text.includes(phrase)) return text.replace(`-${phrase}`, one).replace(phrase, one);
  }
  return text;
}

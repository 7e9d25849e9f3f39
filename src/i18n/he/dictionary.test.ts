import { expect, test } from 'vitest';
import { fill } from '../fill';
import { he } from '.';

// The names that callers fill in. Any other one would be shown with its braces.
const PLACEHOLDERS = new Set(
  `count total minutes from to number time value duration percent change measured goal delta
  average coverage current hours app sound date known have days hour min max title area areas low
  high day latency wake awakenings span quiet snore overlap movement sustained range previous`.split(
    /\s+/,
  ),
);

const MAY_BREAK_LINES = new Set(['refresh.loginTitle']);

type Texts = { readonly [key: string]: string | Texts } | readonly (string | Texts)[];

function textsOf(texts: Texts, path: string): [path: string, text: string][] {
  return Object.entries(texts).flatMap(([key, value]) =>
    typeof value === 'string'
      ? [[`${path}.${key}`, value] as [string, string]]
      : textsOf(value, `${path}.${key}`),
  );
}

function faultOf(path: string, text: string): string | null {
  if (text.trim() === '') return 'is empty';
  if (text !== text.trim()) return 'begins or ends with a space';
  if (text.includes('\n') && !MAY_BREAK_LINES.has(path)) return 'has several lines';
  const withoutPlaceholders = text.replace(/\{([^{}]*)\}/g, (braces, name) =>
    PLACEHOLDERS.has(name) ? '' : braces,
  );
  return /[{}]/.test(withoutPlaceholders) ? 'has an unknown placeholder' : null;
}

test.each(Object.entries(he))(
  'the texts of %s have no stray spaces, line breaks or unknown placeholders',
  (section, texts) => {
    const faults = textsOf(texts, section).flatMap(([path, text]) => {
      const fault = faultOf(path, text);
      return fault ? [`${path} ${fault}`] : [];
    });

    expect(faults).toEqual([]);
  },
);

// Not the end of a range, as in "0–1 קלוריות".
const PLURAL_AFTER_ONE = /(?<![\d–])1 ([א-ת]+(?:ים|ות|י))(?![א-ת])/;
// Words that only end like a plural noun.
const NOT_PLURALS = ['פחות', 'מתרכזות', 'בהגדרות', 'בשתי'];

/** What is still plural when the placeholder is 1, such as "1 ימים". */
function pluralOfOne(text: string, placeholder: string): string | null {
  const plural = PLURAL_AFTER_ONE.exec(fill(text, { [placeholder]: 1 }))?.[1];
  return plural && !NOT_PLURALS.includes(plural) ? plural : null;
}

test.each(Object.entries(he))(
  'every "{number} noun" of %s has its singular in counted.ts',
  (section, texts) => {
    const missing = textsOf(texts, section).flatMap(([path, text]) =>
      [...text.matchAll(/\{(\w+)\}/g)].flatMap(([, placeholder = '']) => {
        const plural = pluralOfOne(text, placeholder);
        return plural ? [`${path}: {${placeholder}} ${plural}`] : [];
      }),
    );

    expect(missing).toEqual([]);
  },
);

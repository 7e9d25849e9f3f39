import { expect, test } from 'vitest';
import { he } from '.';

// A name outside this list would never be filled in and be shown with its braces.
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

test.each(Object.entries(he))('every text of %s can be shown', (section, texts) => {
  const faults = textsOf(texts, section).flatMap(([path, text]) => {
    const fault = faultOf(path, text);
    return fault ? [`${path} ${fault}`] : [];
  });

  expect(faults).toEqual([]);
});

import { config } from 'zod/v4/core';

// Checks that are compiled first pay off after thousands of them, and each start makes do with few.
config({ jitless: true });

const byLanguage = String.prototype.localeCompare;
const PLAIN = /^[\w()[\]/>+.-]*$/;

/**
 * The router sorts its addresses by the rules of a language, and for the first two texts that are
 * compared so, the browser loads 10 ms of rules.
 */
String.prototype.localeCompare = function (other: string, ...rules: []) {
  const text = String(this);
  if (rules.length > 0 || !PLAIN.test(text) || !PLAIN.test(other)) {
    return byLanguage.call(text, other, ...rules);
  }
  return text < other ? -1 : Number(text > other);
};

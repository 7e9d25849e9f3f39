/*
 * Runs findByName over a small list of Hebrew names, covering inflected forms, prefixes, spelling
 * variants, ignored words and queries that must find nothing.
 */
import { expect, test } from 'vitest';
import { findByName } from './find-by-name';

const names = [
  'שמן זית',
  'תפוח אדמה',
  'שמנת מתוקה',
  'תפוז',
  'פיתה',
  'גומייה',
  'תפוח עץ',
  'עוגייה',
  'גבינה דל־שומן',
];

// Order counts in the expected arrays: for the three-letter prefix, the one-word name wins by
// having fewer other words, and the two tied names keep their list order.
test.each([
  { typed: 'תפוחים', found: ['תפוח אדמה', 'תפוח עץ'] },
  { typed: 'תפוחי עץ', found: ['תפוח עץ'] },
  { typed: 'התפוחים', found: ['תפוח אדמה', 'תפוח עץ'] },
  { typed: 'תפו', found: ['תפוז', 'תפוח אדמה', 'תפוח עץ'] },
  { typed: 'שמנת', found: ['שמנת מתוקה'] },
  { typed: 'גומיה', found: ['גומייה'] },
  { typed: 'עוגיות', found: ['עוגייה'] },
  { typed: 'עוגות', found: [] },
  { typed: 'פיטה', found: ['פיתה'] },
  { typed: 'פיצה', found: [] },
  { typed: 'פיתה עם שמן', found: [] },
  { typed: 'שמן עם זית', found: ['שמן זית'] },
  { typed: 'גבינה שומן', found: ['גבינה דל־שומן'] },
  { typed: ' ', found: [] },
])('"$typed" finds $found', ({ typed, found }) => {
  expect(findByName(names, typed, (name) => name)).toEqual(found);
});

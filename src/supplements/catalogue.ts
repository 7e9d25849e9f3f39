import { findByName } from '@/i18n/find-by-name';

/** What people take most often, offered while they type. */
const SUPPLEMENT_CATALOG = [
  'ויטמין A',
  'ויטמין B1 (תיאמין)',
  'ויטמין B2 (ריבופלאבין)',
  'ויטמין B3 (ניאצין)',
  'ויטמין B5 (חומצה פנטותנית)',
  'ויטמין B6',
  'ויטמין B7 (ביוטין)',
  'ויטמין B9 (חומצה פולית)',
  'ויטמין B12',
  'ויטמין C',
  'ויטמין D',
  'ויטמין E',
  'ויטמין K',
  'סידן',
  'ברזל',
  'מגנזיום',
  'אבץ',
  'יוד',
  'סלניום',
  'אשלגן',
  'אומגה 3',
  'פרוביוטיקה',
  'קריאטין',
  'קולגן',
] as const;

/** How the letter of a vitamin is said and written in Hebrew. */
const LETTERS: Record<string, readonly string[]> = {
  A: ['א', 'איי'],
  B: ['ב', 'בי'],
  C: ['ג', 'סי'],
  D: ['ד', 'די'],
  E: ['ה', 'אי'],
  K: ['ק', 'קיי'],
};

/** "ויטמין B12" is also "ב12" and "בי 12". */
function withHebrewLetter(name: string): string {
  const [, letter = '', number = ''] = /\b([A-Z])(\d*)/.exec(name) ?? [];
  const spoken = (LETTERS[letter] ?? []).flatMap((word) => [word, word + number]);
  return [name, number, ...spoken].join(' ');
}

export function findSupplements(text: string): readonly string[] {
  if (text.trim() === '') return SUPPLEMENT_CATALOG;
  const found = findByName(SUPPLEMENT_CATALOG, text, withHebrewLetter);
  return SUPPLEMENT_CATALOG.filter((name) => found.includes(name));
}

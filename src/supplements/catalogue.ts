/** The most common supplements, suggested while a name is typed. */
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

export function findSupplements(typed: string): readonly string[] {
  const text = typed.trim().toLowerCase();
  return SUPPLEMENT_CATALOG.filter((name) => name.toLowerCase().includes(text));
}

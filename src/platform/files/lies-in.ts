/** Wherever its address pretends to lead, also in percent signs. */
export function liesIn(folder: string, address: string): boolean {
  if (!address.startsWith(`${folder}/`)) return false;
  try {
    return !decodeURIComponent(address).split('/').includes('..');
  } catch {
    return false;
  }
}

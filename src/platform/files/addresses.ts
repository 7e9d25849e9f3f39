/** The last part of an address: that of its folder can be written in several ways. */
export const fileNameOf = (address: string) => address.slice(address.lastIndexOf('/') + 1);

/** Wherever the address pretends to lead, also in percent signs. */
export function isInFolder(folder: string, address: string): boolean {
  if (!address.startsWith(`${folder}/`)) return false;
  try {
    return !decodeURIComponent(address).split('/').includes('..');
  } catch {
    return false;
  }
}

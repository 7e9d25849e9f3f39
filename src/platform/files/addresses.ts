/** Compare files by this: the address of the same folder can be written in several ways. */
export const fileNameOf = (address: string) => address.slice(address.lastIndexOf('/') + 1);

/** Whether the address is inside the folder. Rejects "..", percent-encoded too. */
export function isInFolder(folder: string, address: string): boolean {
  if (!address.startsWith(`${folder}/`)) return false;
  try {
    return !decodeURIComponent(address).split('/').includes('..');
  } catch {
    return false;
  }
}

import type { StoredFile } from './types';

/** The browser's origin private file system, with `file://` addresses like those of a phone. */

const ROOT = 'file:///';

export const addressOf = (...path: string[]) => ROOT + path.map(encodeURIComponent).join('/');

const namesIn = (address: string) => address.slice(ROOT.length).split('/').map(decodeURIComponent);

async function openFolder(names: readonly string[], create: boolean) {
  let folder = await navigator.storage.getDirectory();
  // A folder of its own, since the database files are in the root.
  for (const name of ['files', ...names]) {
    folder = await folder.getDirectoryHandle(name, { create });
  }
  return folder;
}

async function openParent(address: string, create: boolean) {
  const names = namesIn(address);
  return { folder: await openFolder(names.slice(0, -1), create), name: names.at(-1) ?? '' };
}

/** Null if the file or folder does not exist. */
async function nullIfMissing<Found>(look: () => Promise<Found>): Promise<Found | null> {
  try {
    return await look();
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotFoundError') return null;
    throw error;
  }
}

export function findFile(address: string): Promise<File | null> {
  return nullIfMissing(async () => {
    const { folder, name } = await openParent(address, false);
    return (await folder.getFileHandle(name)).getFile();
  });
}

export async function writeFile(address: string, content: Blob): Promise<void> {
  const { folder, name } = await openParent(address, true);
  const file = await (await folder.getFileHandle(name, { create: true })).createWritable();
  await file.write(content);
  await file.close();
}

/** Deletes a file, or a folder with its contents. */
export async function deleteFile(address: string): Promise<void> {
  await nullIfMissing(async () => {
    const { folder, name } = await openParent(address, false);
    await folder.removeEntry(name, { recursive: true });
  });
}

export async function listFiles(folderAddress: string): Promise<StoredFile[]> {
  const folder = await nullIfMissing(() => openFolder(namesIn(folderAddress), false));
  const found: StoredFile[] = [];
  for await (const entry of folder?.values() ?? []) {
    if (entry.kind !== 'file') continue;
    const { name, size, lastModified } = await (entry as FileSystemFileHandle).getFile();
    const address = `${folderAddress}/${encodeURIComponent(name)}`;
    found.push({ address, size, modifiedAt: new Date(lastModified) });
  }
  return found;
}

/** Reads a `file://`, `blob:`, `data:` or `https:` address. */
export async function readAddress(address: string): Promise<Blob> {
  if (!address.startsWith(ROOT)) return (await fetch(address)).blob();
  const file = await findFile(address);
  if (!file) throw new Error(`There is no file ${address}`);
  return file;
}

export function base64Of(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onerror = () => reject(reader.error);
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''));
    reader.readAsDataURL(content);
  });
}

/** The browser's private file system, under addresses like those of a phone. */

const ROOT = 'file:///';

export const addressOf = (...path: string[]) => ROOT + path.map(encodeURIComponent).join('/');

function pathOf(address: string) {
  const path = address.slice(ROOT.length).split('/').map(decodeURIComponent);
  return { folders: path.slice(0, -1), name: path.at(-1) ?? '' };
}

async function openFolder(folders: string[], create: boolean) {
  let folder = await navigator.storage.getDirectory();
  // Apart from the database, which keeps its files beside this folder.
  for (const name of ['files', ...folders]) {
    folder = await folder.getDirectoryHandle(name, { create });
  }
  return folder;
}

const isMissing = (error: unknown) =>
  error instanceof DOMException && error.name === 'NotFoundError';

export async function findFile(address: string): Promise<Blob | null> {
  const { folders, name } = pathOf(address);
  try {
    const folder = await openFolder(folders, false);
    return await (await folder.getFileHandle(name)).getFile();
  } catch (error) {
    if (isMissing(error)) return null;
    throw error;
  }
}

export async function writeFile(address: string, content: Blob): Promise<void> {
  const { folders, name } = pathOf(address);
  const folder = await openFolder(folders, true);
  const file = await (await folder.getFileHandle(name, { create: true })).createWritable();
  await file.write(content);
  await file.close();
}

/** What any address holds: of a file here, of the page's memory, or of the web. */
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

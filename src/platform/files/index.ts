import { Directory, File, Paths } from 'expo-file-system';
import type { Files } from './types';

export const files: Files = {
  folderAddress: (place, ...names) =>
    new Directory(place === 'cache' ? Paths.cache : Paths.document, ...names).uri.replace(
      /\/$/,
      '',
    ),
  documentAddress: (folder, name) => new File(Paths.document, folder, name).uri,
  async size(address) {
    const file = new File(address);
    return file.exists ? file.size : null;
  },
  async list(folderAddress) {
    const folder = new Directory(folderAddress);
    if (!folder.exists) return [];
    return folder
      .list()
      .filter((entry) => entry instanceof File)
      .map(({ uri, size, modificationTime }) => ({
        address: uri,
        size,
        modifiedAt: new Date(modificationTime ?? Date.now()),
      }));
  },
  async delete(address) {
    const file = new File(address);
    if (file.exists) file.delete();
  },
  async deleteFolder(folderAddress) {
    const folder = new Directory(folderAddress);
    if (folder.exists) folder.delete();
  },
  async copy(address, to) {
    const copy = new File(to);
    copy.parentDirectory.create({ intermediates: true, idempotent: true });
    await new File(address).copy(copy, { overwrite: true });
  },
  readText: (address) => new File(address).text(),
  writeText: (address, text) => new File(address).write(text),
  readBase64: (address) => new File(address).base64(),
  async writeBase64(address, base64) {
    const file = new File(address);
    file.parentDirectory.create({ intermediates: true, idempotent: true });
    await file.write(base64, { encoding: 'base64' });
  },
};

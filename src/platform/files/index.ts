import { File, Paths } from 'expo-file-system';
import type { Files } from './types';

export const files: Files = {
  documentAddress: (folder, name) => new File(Paths.document, folder, name).uri,
  async size(address) {
    const file = new File(address);
    return file.exists ? file.size : null;
  },
  readBase64: (address) => new File(address).base64(),
  async writeBase64(address, base64) {
    const file = new File(address);
    file.parentDirectory.create({ intermediates: true, idempotent: true });
    await file.write(base64, { encoding: 'base64' });
  },
};

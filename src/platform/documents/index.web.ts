import { addressOf, writeFile } from '../files/browser-files.web';
import { chooseFile } from '../files/choose-file.web';
import type { Documents } from './types';

const COPIES = ['cache', 'documents'];

export const documents: Documents = {
  copyFolder: () => addressOf(...COPIES),
  async choose(types) {
    const file = await chooseFile(types.join(','));
    if (!file) return null;
    const uri = addressOf(...COPIES, crypto.randomUUID());
    await writeFile(uri, file);
    return { uri, name: file.name, mimeType: file.type || null, sizeBytes: file.size };
  },
};

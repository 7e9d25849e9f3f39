import { getDocumentAsync } from 'expo-document-picker';
import { files } from '../files';
import type { Documents } from './types';

export const documents: Documents = {
  copyFolder: () => files.folderAddress('cache', 'DocumentPicker'),
  async choose(types) {
    const { assets } = await getDocumentAsync({ type: [...types], copyToCacheDirectory: true });
    const chosen = assets?.[0];
    if (!chosen) return null;
    const { uri, name, mimeType, size } = chosen;
    return { uri, name, mimeType: mimeType ?? null, sizeBytes: size ?? null };
  },
};

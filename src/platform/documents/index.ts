import { getDocumentAsync } from 'expo-document-picker';
import { files } from '../files';
import type { Documents } from './types';

export const documents: Documents = {
  copyFolder: () => files.folderAddress('cache', 'DocumentPicker'),
  async choose(types) {
    // The picker copies on the main thread: a file from a cloud folder would freeze the application.
    const { assets } = await getDocumentAsync({ type: [...types], copyToCacheDirectory: false });
    const chosen = assets?.[0];
    if (!chosen) return null;
    const { name, mimeType, size } = chosen;
    const uri = `${documents.copyFolder()}/${Date.now()}`;
    await files.copy(chosen.uri, uri);
    return { uri, name, mimeType: mimeType ?? null, sizeBytes: size ?? null };
  },
};

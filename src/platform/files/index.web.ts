import {
  addressOf,
  base64Of,
  deleteFile,
  findFile,
  listFiles,
  readAddress,
  writeFile,
} from './browser-files.web';
import type { Files } from './types';

export const files: Files = {
  folderAddress: addressOf,
  documentAddress: (folder, name) => addressOf('documents', folder, name),
  size: async (address) => (await findFile(address))?.size ?? null,
  list: listFiles,
  delete: deleteFile,
  deleteFolder: deleteFile,
  copy: async (address, to) => writeFile(to, await readAddress(address)),
  readText: async (address) => (await readAddress(address)).text(),
  writeText: (address, text) => writeFile(address, new Blob([text])),
  readBase64: async (address) => base64Of(await readAddress(address)),
  writeBase64: async (address, base64) =>
    writeFile(address, await readAddress(`data:;base64,${base64}`)),
};

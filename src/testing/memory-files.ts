import type { Files, StoredFile } from '@/platform/files/types';

const stored = new Map<string, StoredFile & { text?: string }>();
const locked = new Set<string>();

function refuse(address: string) {
  if (locked.has(address)) throw new Error(`${address} is locked`);
}

const addressOf = (...names: string[]) => ['file:///phone', ...names].join('/');

const noContent = () => Promise.reject(new Error('These files have no such content'));

/** For `vi.mock('@/platform/files')`. */
export const files: Files = {
  folderAddress: addressOf,
  documentAddress: (folder, name) => addressOf('documents', folder, name),
  async size(address) {
    refuse(address);
    return stored.get(address)?.size ?? null;
  },
  list: async (folder) =>
    [...stored.values()].filter(({ address }) => address.startsWith(`${folder}/`)),
  async delete(address) {
    refuse(address);
    stored.delete(address);
  },
  async deleteFolder(folder) {
    for (const { address } of await files.list(folder)) await files.delete(address);
  },
  async copy(address, to) {
    refuse(address);
    const file = stored.get(address);
    if (!file) throw new Error(`There is no file ${address}`);
    stored.set(to, { ...file, address: to });
  },
  readText: async (address) => stored.get(address)?.text ?? noContent(),
  async writeText(address, text) {
    refuse(address);
    stored.set(address, { address, size: text.length, modifiedAt: new Date(), text });
  },
  readBase64: noContent,
  writeBase64: noContent,
};

/** What is on the phone, for tests. */
export const phoneFiles = {
  put(address: string, size = 1, modifiedAt = new Date()) {
    stored.set(address, { address, size, modifiedAt });
    return address;
  },
  /** It can be neither read nor deleted. */
  lock: (address: string) => locked.add(address),
  unlock: () => locked.clear(),
  addresses: () => [...stored.keys()],
  clear() {
    stored.clear();
    locked.clear();
  },
};

type Entry = PrivateFile | PrivateFolder;

const missing = () => new DOMException('There is no such entry', 'NotFoundError');

class PrivateFile {
  readonly kind = 'file';
  private content: File;

  constructor(readonly name: string) {
    this.content = new File([], name);
  }

  getFile = async () => this.content;

  async createWritable() {
    const parts: Blob[] = [];
    return {
      write: async (part: Blob) => void parts.push(part),
      close: async () => {
        this.content = new File(parts, this.name, { lastModified: Date.now() });
      },
    };
  }
}

/** The browser's private file system, as far as the application uses it. */
export class PrivateFolder {
  readonly kind = 'directory';
  private readonly entries = new Map<string, Entry>();

  private open(name: string, create: boolean, made: () => Entry): Entry {
    const entry = this.entries.get(name) ?? (create ? made() : null);
    if (!entry) throw missing();
    this.entries.set(name, entry);
    return entry;
  }

  getDirectoryHandle = async (name: string, { create = false } = {}) =>
    this.open(name, create, () => new PrivateFolder());

  getFileHandle = async (name: string, { create = false } = {}) =>
    this.open(name, create, () => new PrivateFile(name));

  async removeEntry(name: string) {
    if (!this.entries.delete(name)) throw missing();
  }

  values = () => this.entries.values();
}

import type { Page } from 'playwright-core';

/**
 * Lists everything that is stored, by its place: database rows, storage keys, files, notifications.
 * It is independent of features, so it also covers new ones.
 */
export function everyPlace(page: Page): Promise<Map<string, string>> {
  const found = page.evaluate(async () => {
    const places: [place: string, content: string][] = [];
    const record = window.pretendPhone?.record;
    const rows = (query: string) => record?.all(query, []) ?? Promise.resolve([]);
    for (const { name } of await rows("SELECT name FROM sqlite_master WHERE type = 'table'")) {
      for (const row of await rows(`SELECT * FROM "${name}"`)) {
        places.push([`row ${name} ${row.id ?? row.key ?? row.ownerId}`, JSON.stringify(row)]);
      }
    }

    const walk = async (folder: FileSystemDirectoryHandle, path: string) => {
      for await (const entry of folder.values()) {
        const address = `${path}/${entry.name}`;
        places.push([`${entry.kind} ${address}`, address]);
        if (entry.kind === 'directory') await walk(entry as FileSystemDirectoryHandle, address);
      }
    };
    const files = await navigator.storage.getDirectory();
    await walk(await files.getDirectoryHandle('files', { create: true }), '');

    for (const [name, storage] of Object.entries({ localStorage, sessionStorage })) {
      for (const [key, text] of Object.entries(storage)) {
        places.push([`${name} ${key}`, String(text)]);
      }
    }
    for (const { name } of await indexedDB.databases()) places.push([`database ${name}`, '']);
    for (const name of await caches.keys()) places.push([`cache ${name}`, '']);

    const tray = window.pretendPhone?.notifications;
    for (const entry of [...(tray?.entries() ?? []), ...(tray?.scheduled() ?? [])]) {
      places.push([`notification ${entry.id}`, JSON.stringify(entry)]);
    }
    return places;
  });
  return found.then((places) => new Map(places));
}

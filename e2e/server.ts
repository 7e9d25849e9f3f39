import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { listen } from '../server/listen';
import { PAGE_FOLDER } from '../tools/build-page';

let ahead = 0;
/** For what takes days. The phones have clocks of their own. */
export function setServerClock(moment: Date) {
  ahead = moment.getTime() - Date.now();
}

/** A server with accounts of its own; the second part of the answer ends it. */
export async function serve(): Promise<[address: string, leave: () => Promise<void>]> {
  const folder = mkdtempSync(join(tmpdir(), 'ovra-'));
  const server = await listen({
    port: 0,
    dataFile: join(folder, 'server.db'),
    pageFolder: PAGE_FOLDER,
    now: () => new Date(Date.now() + ahead),
  });
  return [
    server.address,
    async () => {
      await server.close();
      rmSync(folder, { recursive: true, force: true });
    },
  ];
}

import { copyFileSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { listen } from '../../server/listen';
import { PAGE_FOLDER } from '../build-page';

let ahead = 0;
/** For tests that span several days; each phone has its own clock. */
export function setServerClock(moment: Date) {
  ahead = moment.getTime() - Date.now();
}

/** Starts a local server with new accounts. Closing it deletes its folder. */
export async function serve() {
  const folder = mkdtempSync(join(tmpdir(), 'ovra-'));
  const dataFile = join(folder, 'server.db');
  const start = (port: number) =>
    listen({
      port,
      dataFile,
      pageFolder: PAGE_FOLDER,
      now: () => new Date(Date.now() + ahead),
    });
  let server = await start(0);
  const { address } = server;
  return {
    address,
    folder,
    /** Copies the accounts to a file. */
    save: (file: string) => copyFileSync(dataFile, file),
    /** Restarts at the same address with the accounts of a file. */
    async restore(file: string) {
      await server.close();
      copyFileSync(file, dataFile);
      server = await start(Number(new URL(address).port));
    },
    async close() {
      await server.close();
      rmSync(folder, { recursive: true, force: true });
    },
  };
}

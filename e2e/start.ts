import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { TestProject } from 'vitest/node';
import { listen } from '../server/listen';
import { buildPage, PAGE_FOLDER } from '../tools/build-page';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
  }
}

export default async function start(project: TestProject) {
  buildPage();
  const folder = mkdtempSync(join(tmpdir(), 'ovra-'));
  const server = await listen({
    port: 0,
    dataFile: join(folder, 'server.db'),
    pageFolder: PAGE_FOLDER,
  });
  project.provide('address', server.address);
  return async () => {
    await server.close();
    rmSync(folder, { recursive: true, force: true });
  };
}

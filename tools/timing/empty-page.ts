import { join } from 'node:path';
import { listen } from '../../server/listen';
import { buildOnce } from '../build-page';

/** What the framework alone takes, built and served like the application's own page. */
export async function serveEmptyPage() {
  const folder = 'build/empty-page';
  buildOnce({
    project: 'tools/empty-page',
    folder,
    sources: ['tools/empty-page', 'package-lock.json'],
  });
  return listen({ port: 0, dataFile: join(folder, 'server.db'), pageFolder: folder });
}

import { join } from 'node:path';
import { listen } from '../../server/listen';
import { buildOnce } from '../build-page';

/** A page with the framework alone, built and served like the application, for comparison. */
export async function serveEmptyPage() {
  const folder = 'build/empty-page';
  buildOnce({
    project: 'tools/empty-page',
    folder,
    sources: ['tools/empty-page', 'package-lock.json'],
  });
  return listen({ port: 0, dataFile: join(folder, 'server.db'), pageFolder: folder });
}

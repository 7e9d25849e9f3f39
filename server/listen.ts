import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import { createApi } from './api';
import { createFrame, createPage } from './page';

type ServerOptions = {
  port: number;
  dataFile: string;
  /** Null if another server provides the page. */
  pageFolder: string | null;
  now?: () => Date;
};
type RunningServer = { address: string; close: () => Promise<void> };

/** Serves the page and the API from one origin, on this machine only. */
export function listen({ port, dataFile, pageFolder, now }: ServerOptions): Promise<RunningServer> {
  const app = new Hono();
  const { api, close } = createApi({ dataFile, now });
  app.route('/', api);
  app.route('/', createFrame());
  if (pageFolder) app.route('/', createPage({ pageFolder }));

  return new Promise((resolve, reject) => {
    const server = serve({ fetch: app.fetch, port, hostname: '127.0.0.1' }, (info) => {
      resolve({
        address: `http://localhost:${info.port}`,
        close: () =>
          new Promise((done) => {
            server.close(() => {
              close();
              done();
            });
            // Browsers open connections in advance, which would keep the server from closing.
            if ('closeAllConnections' in server) server.closeAllConnections();
          }),
      });
    });
    server.once('error', reject);
  });
}

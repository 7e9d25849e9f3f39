import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import { createApi } from './api';
import { createFrame, createPage } from './page';

type ServerOptions = {
  port: number;
  dataFile: string;
  /** Null where something else serves the page. */
  pageFolder: string | null;
  now?: () => Date;
};
type RunningServer = { address: string; close: () => Promise<void> };

/** Page and answers come from one origin, for this machine only. */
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
            // Browsers connect ahead, and keep a connection on which they may never ask anything.
            if ('closeAllConnections' in server) server.closeAllConnections();
          }),
      });
    });
    server.once('error', reject);
  });
}

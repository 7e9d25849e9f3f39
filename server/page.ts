import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { serveStatic } from '@hono/node-server/serve-static';
import { build } from 'esbuild';
import { Hono } from 'hono';

const FRAME = fileURLToPath(new URL('./phone-frame', import.meta.url));

/** File names with a content hash, such as "Heebo.14e1826669fc483e0a2e71f592302040.ttf". */
const HASHED_NAME = /[-.][0-9a-f]{32}(@\d(\.\d+)?x)?\.\w+$/;

async function bundleFrame(): Promise<string> {
  const result = await build({
    entryPoints: [`${FRAME}/main.ts`],
    bundle: true,
    write: false,
    format: 'esm',
    target: 'es2022',
    logLevel: 'silent',
  });
  return result.outputFiles[0]?.text ?? '';
}

/** The frame around the application's page, with the controls of the pretend phone. */
export function createFrame() {
  const app = new Hono();
  let frameScript: Promise<string> | undefined;

  app.get('/phone', async (context) => context.html(await readFile(`${FRAME}/index.html`, 'utf8')));
  app.get('/phone/main.js', async (context) => {
    frameScript ??= bundleFrame();
    return context.body(await frameScript, 200, { 'Content-Type': 'text/javascript' });
  });
  return app;
}

/** The application's page. */
export function createPage({ pageFolder }: { pageFolder: string }) {
  const app = new Hono();
  app.use(
    '*',
    serveStatic({
      root: pageFolder,
      onFound: (path, context) => {
        const isImmutable = HASHED_NAME.test(path);
        context.header(
          'Cache-Control',
          isImmutable ? 'public, max-age=31536000, immutable' : 'no-cache',
        );
      },
    }),
  );
  // Any other path is a screen of the application.
  app.get('*', async (context) => {
    if (/\.\w+$/.test(context.req.path)) return context.notFound();
    context.header('Cache-Control', 'no-cache');
    return context.html(await readFile(`${pageFolder}/index.html`, 'utf8'));
  });
  return app;
}

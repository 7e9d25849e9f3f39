import { readFile } from 'node:fs/promises';
import { basename } from 'node:path';
import { fileURLToPath } from 'node:url';
import { serveStatic } from '@hono/node-server/serve-static';
import { build } from 'esbuild';
import { Hono } from 'hono';

const FRAME = fileURLToPath(new URL('./phone-frame', import.meta.url));

/** File names with a content hash, such as "Heebo.14e1826669fc483e0a2e71f592302040.ttf". */
const HASHED_NAME = /[-.][0-9a-f]{32}(@\d(\.\d+)?x)?\.\w+$/;

/** The frame's scripts by file name: `main.js`, and what it loads on demand. */
async function bundleFrame(): Promise<ReadonlyMap<string, string>> {
  const { outputFiles } = await build({
    entryPoints: [`${FRAME}/main.ts`],
    bundle: true,
    splitting: true,
    write: false,
    outdir: FRAME,
    format: 'esm',
    target: 'es2022',
    // Prefers the browser's version of each platform module, like the page itself.
    resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js'],
    logLevel: 'silent',
  });
  return new Map(outputFiles.map(({ path, text }) => [basename(path), text]));
}

/** The frame around the application's page, with the controls of the pretend phone. */
export function createFrame() {
  const app = new Hono();
  let scripts: ReturnType<typeof bundleFrame> | undefined;

  app.get('/phone', async (context) => context.html(await readFile(`${FRAME}/index.html`, 'utf8')));
  app.get('/phone/:script', async (context) => {
    scripts ??= bundleFrame();
    const script = (await scripts).get(context.req.param('script'));
    if (!script) return context.notFound();
    return context.body(script, 200, { 'Content-Type': 'text/javascript' });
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

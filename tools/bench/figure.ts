import { build } from 'esbuild';
import { openBrowser } from '../../e2e/browser';
import type { Row } from './row';

declare const figure: typeof import('../figure-page');

/** The instructor draws 24 frames a second: each may take 41 ms, and should take far less. */
export async function bench(): Promise<Row[]> {
  const { outputFiles } = await build({
    entryPoints: ['tools/figure-page.tsx'],
    bundle: true,
    write: false,
    globalName: 'figure',
    minify: true,
    jsx: 'automatic',
    alias: {
      'react-native': 'react-native-web',
      '@react-native/assets-registry/registry': 'react-native-web/dist/modules/AssetRegistry',
    },
    // Asked for on a phone only.
    external: ['*/NativeSvgSoundModule'],
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js'],
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false', global: 'globalThis' },
    logLevel: 'error',
  });
  const browser = await openBrowser();
  try {
    const page = await browser.newPage();
    await page.addScriptTag({ content: outputFiles[0]?.text });
    const { ms, floorMs } = await page.evaluate(() => figure.timeFrames());
    return [{ what: 'a frame of the instructor', ms, floor: 'its outlines set by hand', floorMs }];
  } finally {
    await browser.close();
  }
}

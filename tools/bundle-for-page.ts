import { transformFileAsync } from '@babel/core';
import { build, type Plugin } from 'esbuild';

type Source = { entryPoints: string[] } | { stdin: { contents: string; resolveDir: string } };

/** Expo's own build runs it too, and brings it: what is measured is what people get. */
const reactCompiler: Plugin = {
  name: 'react-compiler',
  setup({ onLoad }) {
    onLoad({ filter: /\/src\/.*\.tsx$/ }, async ({ path }) => {
      const compiled = await transformFileAsync(path, {
        plugins: ['babel-plugin-react-compiler'],
        parserOpts: { plugins: ['typescript', 'jsx'] },
        configFile: false,
        babelrc: false,
      });
      return { contents: compiled?.code ?? '', loader: 'tsx' };
    });
  },
};

/** A piece of the application as one script for a page of its own. */
export async function bundleForPage(source: Source, globalName?: string): Promise<string> {
  const { outputFiles } = await build({
    ...source,
    bundle: true,
    plugins: [reactCompiler],
    write: false,
    globalName,
    minify: true,
    jsx: 'automatic',
    alias: {
      'react-native': 'react-native-web',
      '@react-native/assets-registry/registry': 'react-native-web/dist/modules/AssetRegistry',
    },
    // A script for one thing plays no alarms and shows no pictures.
    loader: { '.mp3': 'empty', '.png': 'empty', '.ttf': 'empty', '.webp': 'dataurl' },
    // Asked for on a phone only.
    external: ['*/NativeSvgSoundModule'],
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js'],
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false', global: 'globalThis' },
    logLevel: 'error',
  });
  return outputFiles?.[0]?.text ?? '';
}

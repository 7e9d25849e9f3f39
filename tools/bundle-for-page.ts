import { transformFileAsync } from '@babel/core';
import { build, type Plugin } from 'esbuild';

type Source = { entryPoints: string[] } | { stdin: { contents: string; resolveDir: string } };

/** Expo's build runs the React Compiler too, so without it measurements would be of other code. */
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

/** Bundles a part of the application into one script, to run it alone in a browser page. */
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
    // Leaves out assets that these scripts don't use.
    loader: { '.png': 'empty', '.ttf': 'empty', '.wav': 'empty', '.webp': 'dataurl' },
    // Imported on phones only.
    external: ['*/NativeSvgSoundModule'],
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js'],
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false', global: 'globalThis' },
    logLevel: 'error',
  });
  return outputFiles?.[0]?.text ?? '';
}

import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

// The browser's side of every facility comes first, as it does in the page itself.
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'];
const mainFields = ['module', 'main'];

export default defineConfig({
  // Libraries name source files that they leave out of their packages.
  logLevel: 'error',
  resolve: {
    alias: [
      { find: /^@\/(.*)$/, replacement: `${here('./src')}/$1` },
      { find: /^@server\/(.*)$/, replacement: `${here('./server')}/$1` },
      { find: /^react-native$/, replacement: 'react-native-web' },
      {
        find: '@react-native/assets-registry/registry',
        replacement: 'react-native-web/dist/modules/AssetRegistry',
      },
      { find: /^expo-router$/, replacement: here('./src/testing/router.ts') },
    ],
    extensions,
    mainFields,
  },
  ssr: { resolve: { mainFields } },
  define: { __DEV__: 'true', 'process.env.EXPO_OS': '"web"' },
  test: {
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,server,tools}/**/*.test.{ts,tsx}'],
          setupFiles: ['./src/testing/setup.ts'],
          clearMocks: true,
          sequence: { shuffle: { tests: true } },
          // The first test of a file also waits for everything the file loads.
          testTimeout: 20_000,
          hookTimeout: 20_000,
          server: { deps: { inline: [/react-native/, /expo/] } },
        },
      },
      {
        extends: true,
        test: {
          name: 'phone',
          include: ['modules/**/*.test.ts'],
          testTimeout: 60_000,
          hookTimeout: 300_000,
        },
      },
      {
        extends: true,
        test: {
          name: 'browser',
          include: ['e2e/**/*.test.ts'],
          globalSetup: ['./e2e/start.ts'],
          // Each browser keeps two processors busy.
          maxWorkers: '50%',
          sequence: { groupOrder: 1 },
          // A last resort: everything is waited for, and takes much longer on a busy machine.
          testTimeout: 240_000,
          hookTimeout: 240_000,
          expect: { poll: { timeout: 60_000 } },
        },
      },
    ],
  },
});

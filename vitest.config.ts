import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

// Prefers the browser's version of each platform module, like the page itself.
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'];
const mainFields = ['module', 'main'];

export default defineConfig({
  // Hides warnings about source maps that libraries refer to but don't publish.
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
    sequence: { shuffle: { tests: true } },
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['{src,server,tools}/**/*.test.{ts,tsx}'],
          setupFiles: ['./src/testing/setup.ts'],
          clearMocks: true,
          // Includes the first imports of a file, which are slow on a busy machine.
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
          // A browser uses about two cores.
          maxWorkers: '50%',
          sequence: { groupOrder: 1 },
          // Only a safety net: tests wait for events, which may take long on a busy machine.
          testTimeout: 240_000,
          hookTimeout: 240_000,
          expect: { poll: { timeout: 60_000 } },
        },
      },
    ],
  },
});

import { spawn } from 'node:child_process';
import { listen } from '../server/listen';
import { EXPO } from './build-page';

const port = process.env.PORT ?? '4270';

const server = await listen({ port: 0, dataFile: '.data/server.db', pageFolder: null });
// Without `--localhost` it would answer the whole network, and pass its calls on as our own.
const metro = spawn(process.execPath, [EXPO, 'start', '--web', '--localhost', '--port', port], {
  stdio: 'inherit',
  env: {
    ...process.env,
    OVRA_SERVER_PORT: new URL(server.address).port,
    BROWSER: 'none',
    // Or it fetches a debugger for phones, which is large and outlives it.
    EXPO_UNSTABLE_HEADLESS: '1',
  },
});
console.log(`OVRA, with live reload: http://localhost:${port}/phone`);
metro.on('exit', (code) => process.exit(code ?? 0));
// Whoever ends this one means both.
for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP'] as const) {
  process.on(signal, () => metro.kill(signal));
}

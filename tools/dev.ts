import { spawn } from 'node:child_process';
import { listen } from '../server/listen';
import { EXPO } from './build-page';

// `npm run dev`: Metro with live reload, and the local server behind it at the same address.
const port = process.env.PORT ?? '4270';

const server = await listen({ port: 0, dataFile: '.data/server.db', pageFolder: null });
// `--localhost`, since otherwise the whole network could reach the local server through Metro.
const metro = spawn(process.execPath, [EXPO, 'start', '--web', '--localhost', '--port', port], {
  stdio: 'inherit',
  env: {
    ...process.env,
    OVRA_SERVER_PORT: new URL(server.address).port,
    BROWSER: 'none',
    // Keeps Expo from downloading a debugger, whose process would outlive this one.
    EXPO_UNSTABLE_HEADLESS: '1',
  },
});
console.log(`OVRA, with live reload: http://localhost:${port}/phone`);
metro.on('exit', (code) => process.exit(code ?? 0));
// Ends Metro together with this process.
for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP'] as const) {
  process.on(signal, () => metro.kill(signal));
}

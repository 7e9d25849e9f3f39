import { spawn } from 'node:child_process';
import { listen } from '../server/listen';
import { PAGE_FOLDER } from './build-page';

const port = process.env.PORT ?? '4270';

const server = await listen({ port: 0, dataFile: '.data/server.db', pageFolder: PAGE_FOLDER });
// Without `--localhost` it would answer the whole network, and pass its calls on as our own.
const metro = spawn('npx', ['expo', 'start', '--web', '--localhost', '--port', port], {
  stdio: 'inherit',
  env: { ...process.env, OVRA_SERVER_PORT: new URL(server.address).port, BROWSER: 'none' },
});
console.log(`OVRA, with live reload: http://localhost:${port}/phone`);
metro.on('exit', (code) => process.exit(code ?? 0));

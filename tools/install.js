// Installs the packages if `package-lock.json` has changed. Runs before other npm scripts, so it has
// to work without any package and on older versions of Node.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const mark = 'node_modules/.installed-lock';
const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');

function npm(...command) {
  const result = spawnSync(process.platform === 'win32' ? 'npm.cmd' : 'npm', command, {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (result.status !== 0) process.exit(result.status ?? 1);
}

if (!existsSync(mark) || readFileSync(mark, 'utf8') !== lock) {
  console.log('Installing what the project needs…');
  npm('ci', '--no-audit', '--no-fund', '--loglevel=error');
  // The npm of Node 20 and 22 doesn't link the `node` command of the installed, newer Node.
  npm('rebuild', '--ignore-scripts', '--silent');
  writeFileSync(mark, lock);
}

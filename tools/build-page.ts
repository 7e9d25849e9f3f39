import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { writeLicences } from './licences.cjs';
import { addPreloads } from './preload';

export const EXPO = resolve('node_modules/expo/bin/cli');
const MARK = '.built-from';

type Page = {
  /** The folder that contains app.json. */
  project: string;
  folder: string;
  sources: string[];
  finish?: (folder: string) => void;
};

export const PAGE_FOLDER = 'build/page';
const SOURCES = [
  'src',
  'public',
  'modules',
  'assets',
  'app.json',
  'metro.config.js',
  'babel.config.cjs',
  'package-lock.json',
  'tools/preload.ts',
  'tools/licences.cjs',
];

function addToHash(hash: ReturnType<typeof createHash>, path: string) {
  if (!existsSync(path)) return;
  const entries = path.includes('.') ? null : readdirSync(path, { withFileTypes: true });
  if (!entries) {
    hash.update(path).update(readFileSync(path));
    return;
  }
  for (const entry of entries.sort((a, b) => (a.name < b.name ? -1 : 1))) {
    const inside = join(path, entry.name);
    if (entry.isDirectory()) addToHash(hash, inside);
    else if (!/\.test\.tsx?$/.test(entry.name)) hash.update(inside).update(readFileSync(inside));
  }
}

/** Builds a page for the browser, unless its sources are unchanged since the last build. */
export function buildOnce({ project, folder, sources, finish }: Page) {
  const hash = createHash('sha256');
  for (const source of sources) addToHash(hash, source);
  const now = hash.digest('hex');
  const mark = join(folder, MARK);
  if (existsSync(mark) && readFileSync(mark, 'utf8') === now) return;

  console.log('Building the page…');
  // Built beside the old page, which a running server can serve until the new one is complete.
  const fresh = resolve(`${folder}-${process.pid}`);
  const command = [EXPO, 'export', '--platform', 'web', '--output-dir', fresh];
  const result = spawnSync(process.execPath, command, {
    cwd: project,
    encoding: 'utf8',
    env: { ...process.env, CI: '1', EXPO_NO_TELEMETRY: '1' },
  });
  if (result.status !== 0) {
    console.error(result.stdout, result.stderr);
    process.exit(result.status ?? 1);
  }
  finish?.(fresh);
  writeFileSync(join(fresh, MARK), now);
  rmSync(folder, { recursive: true, force: true });
  renameSync(fresh, folder);
}

function finishPage(folder: string) {
  addPreloads(folder);
  writeLicences('.', folder);
}

export const buildPage = () =>
  buildOnce({ project: '.', folder: PAGE_FOLDER, sources: SOURCES, finish: finishPage });

if (process.argv[1] === fileURLToPath(import.meta.url)) buildPage();

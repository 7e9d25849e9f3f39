import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import { findFiles } from './find-files';

/**
 * The layers of `src/`, from the top. Imports go down or sideways, never in a circle; only types
 * may come from above. `npm run layers` reports what breaks these rules.
 */
const LAYERS = [
  ['routes'],
  ['shell'],
  [
    ...['sign-in', 'today', 'insights', 'steps', 'screen-time', 'sleep', 'meals', 'journal'],
    ...['drinks', 'supplements', 'smoking', 'quick-actions', 'workouts', 'weight'],
    ...['labs', 'groups', 'profile', 'settings'],
  ],
  ['screen', 'permissions', 'ai'],
  ['api', 'auth'],
  ['store', 'catalogue'],
  ['ui', 'figure', 'i18n'],
  ['platform'],
];

/** File endings by platform: the browser prefers `.web` files, which phones ignore. */
const TARGETS = { phone: ['.ts', '.tsx'], browser: ['.web.ts', '.web.tsx', '.ts', '.tsx'] };

const IMPORT =
  /^(?:import|export)(?<type> type)?\b(?:[^'";]*? from)? '(?<name>[^']+)'|import\('(?<late>[^']+)'\)/gm;

const sources = findFiles('src/**/*.{ts,tsx}').filter((file) => !file.includes('.test.'));
const imports = sources.flatMap((file) =>
  [...readFileSync(file, 'utf8').matchAll(IMPORT)].flatMap(({ groups }) => {
    const name = groups?.name ?? groups?.late ?? '';
    if (!/^(@\/|\.)/.test(name)) return [];
    const path = name.startsWith('.') ? join(dirname(file), name) : join('src', name.slice(2));
    const when = groups?.type ? 'never' : groups?.late ? 'later' : 'at once';
    return [{ file, path: path.replace(/^src\//, ''), when }];
  }),
);

const layerOf = (path: string) =>
  LAYERS.findIndex((folders) => folders.includes(path.split('/')[0] ?? ''));

const upward = imports
  .filter(({ when }) => when !== 'never')
  .filter(
    ({ file, path }) => layerOf(path) >= 0 && layerOf(path) < layerOf(file.replace(/^src\//, '')),
  )
  .map(({ file, path }) => `${file} imports ${path} from a higher layer`);

const staticImports = Map.groupBy(
  imports.filter(({ when }) => when === 'at once'),
  ({ file }) => file,
);

/** Finds the cycles of a graph by depth-first search. */
function findCycles(nodes: Iterable<string>, next: (node: string) => readonly string[]): string[] {
  const cycles: string[] = [];
  const state = new Map<string, 'open' | 'done'>();

  function visit(node: string, path: readonly string[]) {
    if (state.get(node) === 'open') {
      cycles.push([...path.slice(path.indexOf(node)), node].join(' → '));
    }
    if (state.has(node)) return;
    state.set(node, 'open');
    for (const target of next(node)) visit(target, [...path, node]);
    state.set(node, 'done');
  }
  for (const node of nodes) visit(node, []);
  return cycles;
}

const fileCycles = Object.values(TARGETS).flatMap((endings) => {
  const resolve = (path: string) =>
    [...endings, ...endings.map((ending) => `/index${ending}`)]
      .map((ending) => join('src', path + ending))
      .find(existsSync);
  return findCycles(sources, (file) =>
    (staticImports.get(file) ?? []).flatMap(({ path }) => resolve(path) ?? []),
  );
});

const folderOf = (path: string) => path.replace(/^src\//, '').split('/')[0] ?? '';
const folderCycles = findCycles(LAYERS.flat(), (folder) => {
  const targets = imports
    .filter(({ file, when }) => when === 'at once' && folderOf(file) === folder)
    .map(({ path }) => folderOf(path));
  return LAYERS.flat().filter((other) => other !== folder && targets.includes(other));
});

/** Features that Node and browsers have, but not Hermes, the JavaScript engine on phones. */
const MISSING_IN_HERMES =
  /\.toSorted\b|\b(?:Array\.fromAsync|RegExp\.escape|Intl\.(?!Collator|DateTimeFormat|NumberFormat)\w+)/g;

const unsupported = sources
  .filter((file) => !file.includes('.web.'))
  .flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(MISSING_IN_HERMES)].map(
      ([name]) => `${file} uses ${name}, which phones lack`,
    ),
  );

const problems = new Set([...upward, ...fileCycles, ...folderCycles, ...unsupported]);
for (const problem of problems) console.error(problem);
if (problems.size > 0) process.exit(1);

import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path/posix';
import { findFiles } from './find-files';

/** The layers of `src/`, from the top. Imports go down or sideways, never in a circle; only types may come from above. */
const LAYERS = [
  ['routes'],
  ['shell'],
  [
    ...['sign-in', 'today', 'insights', 'steps', 'screen-time', 'sleep', 'meals', 'journal'],
    ...['drinks', 'supplements', 'smoking', 'quick-actions', 'workouts', 'figure', 'weight'],
    ...['labs', 'groups', 'profile', 'settings'],
  ],
  ['screen', 'permissions', 'ai'],
  ['api', 'auth'],
  ['store', 'catalogue'],
  ['ui', 'i18n'],
  ['platform'],
];

/** Some files exist for the phone alone, others for the browser alone. */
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
  .map(({ file, path }) => `${file} looks up to ${path}`);

const together = Map.groupBy(
  imports.filter(({ when }) => when === 'at once'),
  ({ file }) => file,
);

/** The ways that lead back to where they began. */
function circles(places: Iterable<string>, next: (place: string) => readonly string[]): string[] {
  const found: string[] = [];
  const state = new Map<string, 'open' | 'done'>();

  function walk(place: string, way: readonly string[]) {
    if (state.get(place) === 'open') {
      found.push([...way.slice(way.indexOf(place)), place].join(' → '));
    }
    if (state.has(place)) return;
    state.set(place, 'open');
    for (const target of next(place)) walk(target, [...way, place]);
    state.set(place, 'done');
  }
  for (const place of places) walk(place, []);
  return found;
}

const betweenFiles = Object.values(TARGETS).flatMap((endings) => {
  const resolve = (path: string) =>
    [...endings, ...endings.map((ending) => `/index${ending}`)]
      .map((ending) => join('src', path + ending))
      .find(existsSync);
  return circles(sources, (file) =>
    (together.get(file) ?? []).flatMap(({ path }) => resolve(path) ?? []),
  );
});

const folderOf = (path: string) => path.replace(/^src\//, '').split('/')[0] ?? '';
const betweenFolders = circles(LAYERS.flat(), (folder) => {
  const targets = imports
    .filter(({ file, when }) => when === 'at once' && folderOf(file) === folder)
    .map(({ path }) => folderOf(path));
  return LAYERS.flat().filter((other) => other !== folder && targets.includes(other));
});

/** What Node and browsers have, and Hermes, which runs the application on phones, has not. */
const NOT_ON_PHONES =
  /\.toSorted\b|\b(?:Array\.fromAsync|RegExp\.escape|Intl\.(?!Collator|DateTimeFormat|NumberFormat)\w+)/g;

const lacking = sources
  .filter((file) => !file.includes('.web.'))
  .flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(NOT_ON_PHONES)].map(
      ([name]) => `${file} uses ${name}, which phones lack`,
    ),
  );

const found = new Set([...upward, ...betweenFiles, ...betweenFolders, ...lacking]);
for (const complaint of found) console.error(complaint);
if (found.size > 0) process.exit(1);

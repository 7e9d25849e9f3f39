import { existsSync, globSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** Imports go down the house, or sideways, and never in a circle. Types alone may look up. */
const FLOORS = [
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
const HOMES = { phone: ['.ts', '.tsx'], browser: ['.web.ts', '.web.tsx', '.ts', '.tsx'] };

const IMPORT =
  /^(?:import|export)(?<type> type)?\b(?:[^'";]*? from)? '(?<name>[^']+)'|import\('(?<late>[^']+)'\)/gm;

const sources = globSync('src/**/*.{ts,tsx}').filter((file) => !file.includes('.test.'));
const imports = sources.flatMap((file) =>
  [...readFileSync(file, 'utf8').matchAll(IMPORT)].flatMap(({ groups }) => {
    const name = groups?.name ?? groups?.late ?? '';
    if (!/^(@\/|\.)/.test(name)) return [];
    const path = name.startsWith('.') ? join(dirname(file), name) : join('src', name.slice(2));
    const when = groups?.type ? 'never' : groups?.late ? 'later' : 'at once';
    return [{ file, path: path.replace(/^src\//, ''), when }];
  }),
);

const floorOf = (path: string) =>
  FLOORS.findIndex((folders) => folders.includes(path.split('/')[0] ?? ''));

const upward = imports
  .filter(({ when }) => when !== 'never')
  .filter(
    ({ file, path }) => floorOf(path) >= 0 && floorOf(path) < floorOf(file.replace(/^src\//, '')),
  )
  .map(({ file, path }) => `${file} looks up to ${path}`);

function circles(endings: readonly string[]): string[] {
  const found: string[] = [];
  const next = Map.groupBy(
    imports.filter(({ when }) => when === 'at once'),
    ({ file }) => file,
  );
  const state = new Map<string, 'open' | 'done'>();
  const resolve = (path: string) =>
    [...endings, ...endings.map((ending) => `/index${ending}`)]
      .map((ending) => join('src', path + ending))
      .find(existsSync);

  function walk(file: string, way: readonly string[]) {
    if (state.get(file) === 'open') found.push([...way.slice(way.indexOf(file)), file].join(' → '));
    if (state.has(file)) return;
    state.set(file, 'open');
    for (const { path } of next.get(file) ?? []) {
      const target = resolve(path);
      if (target) walk(target, [...way, file]);
    }
    state.set(file, 'done');
  }
  for (const file of sources) walk(file, []);
  return found;
}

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

const found = new Set([...upward, ...Object.values(HOMES).flatMap(circles), ...lacking]);
for (const complaint of found) console.error(complaint);
if (found.size > 0) process.exit(1);

import { readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { findFiles } from './find-files';

/** Adds preloads to the page for files that its scripts would otherwise request later. */
export function addPreloads(pageFolder: string) {
  const find = (pattern: string) => {
    const found = findFiles(pattern, pageFolder).map((path) => `/${path}`);
    if (found.length === 0) throw new Error(`The page has no ${pattern}`);
    return found;
  };
  const [script] = find('_expo/static/js/web/entry-*.js');
  const [worker] = find('_expo/static/js/web/worker-*.js');
  const faces = find('assets/**/heebo/**/*.ttf');
  const head = [
    `<script>databaseWorker=new Worker("${worker}")</script>`,
    `<link rel="preload" as="script" href="${script}" />`,
    // Warms up the browser's collation, which the router uses: the first call takes 5 ms, for which
    // there is time while the script is loading.
    `<script>"a b".localeCompare("a")</script>`,
    ...faces.map(
      (path) => `<link rel="preload" as="font" fetchpriority="low" crossorigin href="${path}" />`,
    ),
    // `expo-font` looks for this id, and doesn't wait for fonts that are declared here.
    `<style id="expo-generated-fonts">${faces.map(declaration).join('')}</style>`,
  ];
  const page = join(pageFolder, 'index.html');
  writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${head.join('')}</head>`));
}

/** Declares a font under its file's name. */
function declaration(path: string) {
  const [name] = basename(path).split('.');
  return `@font-face{font-family:"${name}";src:url("${path}")}`;
}

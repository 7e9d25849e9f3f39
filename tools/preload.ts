import { readFileSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { findFiles } from './find-files';

/** The scripts would ask for these too, but only once they have run. */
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
    // The router compares two names. A browser's first comparison takes 5 ms, for which there is time
    // until the script has arrived.
    `<script>"a b".localeCompare("a")</script>`,
    ...faces.map(
      (path) => `<link rel="preload" as="font" fetchpriority="low" crossorigin href="${path}" />`,
    ),
    // By this name `expo-font` finds the faces declared, and has nothing to wait for.
    `<style id="expo-generated-fonts">${faces.map(declaration).join('')}</style>`,
  ];
  const page = join(pageFolder, 'index.html');
  writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${head.join('')}</head>`));
}

/** A face is called like its file. */
function declaration(path: string) {
  const [name] = basename(path).split('.');
  return `@font-face{font-family:"${name}";src:url("${path}")}`;
}

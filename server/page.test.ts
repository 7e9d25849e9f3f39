/*
 * Checks which files of the page the browser may keep for good. Each case writes a file into a
 * temporary folder, requests it through `createPage`, and looks for `immutable` in the cache
 * header.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { createPage } from './page';

const HASH = '14e1826669fc483e0a2e71f592302040';
const folder = mkdtempSync(join(tmpdir(), 'ovra-page-'));
afterAll(() => rmSync(folder, { recursive: true }));

test.each([
  { file: `_expo/entry-${HASH}.js`, isImmutable: true },
  { file: `assets/Heebo.${HASH}.ttf`, isImmutable: true },
  { file: `assets/clear-icon.${HASH}@1.5x.png`, isImmutable: true },
  { file: 'index.html', isImmutable: false },
  { file: 'favicon.ico', isImmutable: false },
])('lets the browser keep $file without asking: $isImmutable', async ({ file, isImmutable }) => {
  // Joining ".." to the file's path gives its folder, such as `assets`. For `index.html` that is
  // the temporary folder itself, which `recursive` accepts although it exists.
  mkdirSync(join(folder, file, '..'), { recursive: true });
  writeFileSync(join(folder, file), 'content');
  const answer = await createPage({ pageFolder: folder }).request(`/${file}`);
  expect(await answer.text()).toBe('content');
  expect(answer.headers.get('Cache-Control')?.includes('immutable')).toBe(isImmutable);
});

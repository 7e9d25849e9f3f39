import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { createPage } from './page';

const HASH = '14e1826669fc483e0a2e71f592302040';
const folder = mkdtempSync(join(tmpdir(), 'ovra-page-'));
afterAll(() => rmSync(folder, { recursive: true }));

test.each([
  { file: `_expo/entry-${HASH}.js`, lasts: true },
  { file: `assets/Heebo.${HASH}.ttf`, lasts: true },
  { file: `assets/clear-icon.${HASH}@1.5x.png`, lasts: true },
  { file: 'index.html', lasts: false },
  { file: 'favicon.ico', lasts: false },
])('a browser keeps $file: $lasts', async ({ file, lasts }) => {
  mkdirSync(join(folder, file, '..'), { recursive: true });
  writeFileSync(join(folder, file), 'content');
  const answer = await createPage({ pageFolder: folder }).request(`/${file}`);
  expect(await answer.text()).toBe('content');
  expect(answer.headers.get('Cache-Control')?.includes('immutable')).toBe(lasts);
});

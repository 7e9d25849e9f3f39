import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { BrowserContext, Page } from 'playwright-core';
import type { Database } from '@/platform/database/types';
import { dateKeyOf } from '@/store/days';
import { TABLES } from '@/store/schema';
import { SqliteStore } from '@/store/sqlite-store';
import { keepProfile } from '../../e2e/browser';
import { introduce, signInAs } from '../../e2e/people';
import { listen } from '../../server/listen';
import { buildPage, PAGE_FOLDER } from '../build-page';
import { bundleForPage } from '../bundle-for-page';
import { HEAVY_USER, liveThrough } from '../heavy-user';
import type { Row } from './row';

const ROUNDS = 7;
const YEARS = 10;

/** The page's own database, written to from here. */
function databaseOf(page: Page): Database {
  const call = (operation: keyof Database, args: unknown[]) =>
    page.evaluate(
      ([name, given]) => {
        const record = window.pretendPhone?.record as unknown as Record<
          string,
          (...args: unknown[]) => unknown
        >;
        return record[name as string]?.(...(given as unknown[]));
      },
      [operation, args] as const,
    ) as Promise<never>;
  return {
    execute: (text) => call('execute', [text]),
    run: (text, params) => call('run', [text, params]),
    all: (text, params) => call('all', [text, params]),
    first: (text, params) => call('first', [text, params]),
    batch: (statements) => call('batch', [statements]),
  };
}

async function liveTenYears(page: Page) {
  const database = databaseOf(page);
  const store = new SqliteStore({ open: async () => database });
  await store.init();
  await liveThrough(store, YEARS, dateKeyOf(new Date(), HEAVY_USER.timeZone));
  const [profile] = await database.all('SELECT ownerId FROM profile WHERE isDemo = 0', []);
  for (const { name, columns } of TABLES) {
    if (!('ownerId' in columns)) continue;
    await database.run(`UPDATE OR IGNORE "${name}" SET ownerId = ? WHERE ownerId = ?`, [
      profile?.ownerId ?? null,
      HEAVY_USER.ownerId,
    ]);
  }
}

/** From an empty tab to the moment when the awaited text can be seen; the middle of some rounds. */
async function opening(context: BrowserContext, address: string, text: string): Promise<number> {
  const taken: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const page = await context.newPage();
    const start = performance.now();
    await page.goto(address);
    await page.getByText(text).first().waitFor();
    taken.push(performance.now() - start);
    await page.close();
  }
  return taken.sort((a, b) => a - b)[Math.floor(ROUNDS / 2)] ?? 0;
}

const EMPTY_PAGE = `
  import { createRoot } from 'react-dom/client';
  import { createElement } from 'react';
  import { Text } from 'react-native';
  createRoot(document.body).render(createElement(Text, null, 'ריק'));
`;

export async function bench(): Promise<Row[]> {
  buildPage();
  const folder = mkdtempSync(join(tmpdir(), 'ovra-bench-'));
  const server = await listen({
    port: 0,
    dataFile: join(folder, 'server.db'),
    pageFolder: PAGE_FOLDER,
  });
  const context = await keepProfile(join(folder, 'browser'));
  try {
    const page = await context.newPage();
    await page.goto(server.address);
    await signInAs(page, 'נועה לוי');
    await introduce(page, 'נועה');
    await page.getByRole('button', { name: 'המשך לאפליקציה' }).click();
    await page.getByText('צעדים').first().waitFor();
    await liveTenYears(page);
    await page.close();

    const script = await bundleForPage({
      stdin: { contents: EMPTY_PAGE, resolveDir: process.cwd() },
    });
    const emptyAddress = `${server.address}/empty`;
    await context.route(emptyAddress, (request) =>
      request.fulfill({
        contentType: 'text/html; charset=utf-8',
        body: `<!doctype html><body></body><script>${script}</script>`,
      }),
    );
    const ms = await opening(context, server.address, 'נועה');
    const floorMs = await opening(context, emptyAddress, 'ריק');
    return [{ what: `Today, after ${YEARS} years of use`, ms, floor: 'an empty page', floorMs }];
  } finally {
    await context.close();
    await server.close();
    rmSync(folder, { recursive: true, force: true });
  }
}

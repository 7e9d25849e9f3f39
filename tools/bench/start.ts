import type { BrowserContext } from 'playwright-core';
import { bundleForPage } from '../bundle-for-page';
import { afterDays, TEN_YEARS } from '../lived-in-page';
import type { Row } from './row';

const ROUNDS = 7;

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

export function bench(): Promise<Row[]> {
  return afterDays(TEN_YEARS, async (context, address) => {
    const script = await bundleForPage({
      stdin: { contents: EMPTY_PAGE, resolveDir: process.cwd() },
    });
    const emptyAddress = `${address}/empty`;
    await context.route(emptyAddress, (request) =>
      request.fulfill({
        contentType: 'text/html; charset=utf-8',
        body: `<!doctype html><body></body><script>${script}</script>`,
      }),
    );
    const ms = await opening(context, address, 'נועה');
    const floorMs = await opening(context, emptyAddress, 'ריק');
    return [{ what: 'Today, after ten years of use', ms, floor: 'an empty page', floorMs }];
  });
}

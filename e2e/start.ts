import { openBrowser } from '../tools/browser/launch';
import { buildPage } from '../tools/build-page';

/** Builds the page and unpacks the browser once, before the test files run in parallel. */
export default async function start() {
  buildPage();
  await (await openBrowser()).close();
}

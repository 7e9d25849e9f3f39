import { openBrowser } from '../tools/browser/launch';
import { buildPage } from '../tools/build-page';

/** Before the first of the tests, which then open a browser each. */
export default async function start() {
  buildPage();
  await (await openBrowser()).close();
}

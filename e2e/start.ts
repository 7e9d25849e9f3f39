import { buildPage } from '../tools/build-page';
import { openBrowser } from './browser';

/** Before the first of the tests, which then open a browser each. */
export default async function start() {
  buildPage();
  await (await openBrowser()).close();
}

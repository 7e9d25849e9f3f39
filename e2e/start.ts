import { buildPage } from '../tools/build-page';

/** Before the first of the tests. */
export default function start() {
  buildPage();
}

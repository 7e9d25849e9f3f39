import { test } from 'vitest';
import { he } from '@/i18n/he';
import { introduce, press, sees, signInAs } from '../tools/browser/people';
import { newPhone } from './app';

/** Failed downloads of the database program within one start of the page. */
const TRIES = 3;

test('opens the record once the database program has arrived after failed downloads', async () => {
  const phone = await newPhone();
  // Changed in place of the route: `unroute` may leave a request unanswered.
  let failures = TRIES;
  await phone.route('**/*.wasm', (request) => {
    failures -= 1;
    return failures >= 0 ? request.abort() : request.continue();
  });
  const page = await phone.newPage();
  await page.goto('/');
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await press(page, he.onboarding.permissionsContinue);
  await press(page, `+ ${he.hydration.addCup} 200`);
  await sees(page, `200 ${he.common.ml}`);
  await page.reload();
  await sees(page, `200 ${he.common.ml}`);

  failures = Number.POSITIVE_INFINITY;
  await page.reload();
  await sees(page, he.startUp.failedTitle);
  failures = 0;
  await press(page, he.common.retry);
  await sees(page, `200 ${he.common.ml}`);
});

import { test } from 'vitest';
import { he } from '@/i18n/he';
import { introduce, press, sees, signInAs } from '../tools/browser/people';
import { newPhone } from './app';

/** As often as the browser asks for the database's program before it gives up. */
const TRIES = 3;

test('a program that arrives only with the second start loses nothing that is written', async () => {
  const phone = await newPhone();
  let asked = 0;
  await phone.route('**/*.wasm', (request) => {
    asked += 1;
    return asked <= TRIES ? request.abort() : request.continue();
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
});

import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { dateKeyOf } from '@/store/days';
import { liveIn } from '../tools/timing/lived-in-page';
import { beginAs } from './app';
import { PLACE } from './browser';

/** Every screen that needs nothing to be named in its address. */
const SCREENS = readdirSync('src/routes', { recursive: true, encoding: 'utf8' })
  .filter((file) => /^[^+[_]+\.tsx$/.test(file) && !file.startsWith('(auth)'))
  .map((file) => `/${file.replace(/(index)?\.tsx$/, '').replace(/\(\w+\)\//g, '')}`);

const CALORIES_OR_WEIGHT = /\d\s*(קק״ל|קלוריות|ק״ג)|71\.4/;

test('whoever hides numbers sees no calories and no weight on any screen', async () => {
  const page = await beginAs('נועה לוי');
  await page.getByText('צעדים').first().waitFor();
  await liveIn(page, 7, dateKeyOf(new Date(), PLACE.timezoneId));
  const meals = await page.evaluate(() =>
    window.pretendPhone?.record.all(`SELECT id FROM meal WHERE ownerId <> 'demo-user'`, []),
  );
  const screens = [...SCREENS, `/meal/${meals?.[0]?.id}`, '/workout/chair-legs'];
  const numbersOn = async (screen: string) => {
    await page.goto(screen);
    await page.getByRole('heading').first().waitFor();
    await page.waitForTimeout(300);
    const typed = await page
      .locator('input')
      .evaluateAll((fields) => fields.map((field) => (field as HTMLInputElement).value));
    const shown = [await page.locator('body').innerText(), ...typed].join('\n');
    return shown.match(CALORIES_OR_WEIGHT)?.[0] ?? null;
  };

  expect(await numbersOn('/weight')).not.toBeNull();
  expect(await numbersOn('/journal')).not.toBeNull();
  await page.goto('/profile/goals');
  await page.getByRole('switch', { name: 'הסתרת מספרים' }).click();
  await page.getByRole('switch', { name: 'הסתרת מספרים', checked: true }).waitFor();
  for (const screen of screens) expect([screen, await numbersOn(screen)]).toEqual([screen, null]);
}, 180_000);

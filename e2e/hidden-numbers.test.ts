import { readdirSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { dateKeyOf } from '@/store/days';
import { liveIn } from '@/testing/lived/live-in-page';
import { PLACE } from '../tools/browser/launch';
import { beginAs } from './app';

/** Screens where weight and calories are entered: they always show them. */
const WITH_NUMBERS = ['/profile/edit', '/profile/goals'];

/** All other screens without parameters in their path. */
const SCREENS = readdirSync('src/routes', { recursive: true, encoding: 'utf8' })
  .filter((file) => /^[^+[_]+\.tsx$/.test(file) && !file.startsWith('(auth)'))
  .map((file) => `/${file.replace(/(index)?\.tsx$/, '').replace(/\(\w+\)\//g, '')}`)
  .filter((screen) => !WITH_NUMBERS.includes(screen));

const { kcal, kg } = he.common;
const CALORIES_OR_WEIGHT = new RegExp(`\\d\\s*(${kcal}|${he.journal.calories}|${kg})|71\\.4`);

const numbersOn = async (page: Page, screen: string) => {
  await page.goto(screen);
  await page.getByRole('heading').first().waitFor();
  // Longer than the pauses in which screens draw the rest of their content.
  await page.evaluate(() => window.pretendPhone?.untilIdle(300));
  const typed = await page
    .locator('input')
    .evaluateAll((fields) => fields.map((field) => (field as HTMLInputElement).value));
  const shown = [await page.locator('body').innerText(), ...typed].join('\n');
  return shown.match(CALORIES_OR_WEIGHT)?.[0] ?? null;
};

async function hideNumbers(name: string) {
  const page = await beginAs(name);
  await page.getByText(he.today.stepsCard).first().waitFor();
  await liveIn(page, 7, dateKeyOf(new Date(), PLACE.timezoneId));
  expect(await numbersOn(page, '/weight')).not.toBeNull();
  expect(await numbersOn(page, '/journal')).not.toBeNull();
  await page.goto('/profile/goals');
  await page.getByRole('switch', { name: he.goals.hideNumbers }).click();
  await page.getByRole('switch', { name: he.goals.hideNumbers, checked: true }).waitFor();
  return page;
}

test('shows no calories and no weight on any screen when numbers are hidden', async () => {
  // Three phones share the screens. The meal is on the first phone, which opens the first screen.
  const pages = await Promise.all(['נועה לוי', 'איתן מזרחי', 'מאיה פרידמן'].map(hideNumbers));
  const meals = await pages[0]?.evaluate(() =>
    window.pretendPhone?.record.all(`SELECT id FROM meal WHERE ownerId <> 'demo-user'`, []),
  );
  const screens = [`/meal/${meals?.[0]?.id}`, '/workout/chair-legs', ...SCREENS];
  const found = await Promise.all(
    pages.map(async (page, place) => {
      const numbers: [screen: string, number: string | null][] = [];
      for (const [index, screen] of screens.entries()) {
        if (index % pages.length === place) numbers.push([screen, await numbersOn(page, screen)]);
      }
      return numbers;
    }),
  );
  expect(found.flat().filter(([, number]) => number !== null)).toEqual([]);
});

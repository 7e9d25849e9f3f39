/*
 * Checks that changed preferences last and that choosing one doesn't move the page. The first test
 * changes the name, photo, theme, text size and cup, sees their effect and looks for them again
 * after a reload. The second presses a choice and compares its place on the screen before and
 * after.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { choosePicture, inFront, press, sees } from '../tools/browser/people';
import { beginAs } from './app';

/** The title is in another tab, which stays mounted in the background. */
const sizeOfWeightTitle = async (page: Page) => {
  // Ends on the home tab, where the callers go on. The size is computed by the browser, so "28px"
  // becomes 28.
  await page.getByTestId('tab-weight-tab').click();
  const title = page.getByRole('heading', { name: he.weightTracking.title });
  const size = await title.evaluate((element) => getComputedStyle(element).fontSize);
  await page.getByTestId('tab-index').click();
  return Number.parseFloat(size);
};

test('keeps changes to the profile and the settings after a reload', async () => {
  const page = await beginAs('נועה לוי');
  const size = await sizeOfWeightTitle(page);

  await press(page, he.a11y.openProfile);
  await press(page, he.profile.editAction);
  await choosePicture(page, he.profile.changePhoto, 'sea');
  await page.getByRole('textbox', { name: he.onboarding.namePlaceholder }).fill('נועה של הים');
  await press(page, he.common.save);
  await sees(page, 'נועה של הים');

  await press(page, he.settings.title);
  await press(page, he.uxRefresh.settingsAppearanceTitle);
  await page.getByRole('tab', { name: he.settings.themeDark }).click();
  await press(page, '130%');
  await press(page, he.uxRefresh.settingsDailyTitle);
  await press(page, `300 ${he.common.ml}`);
  // Two steps back lead to the home tab; the names merely tell which page is being left.
  for (const _ of ['settings', 'profile']) await press(page, he.common.back);

  // The button carries the chosen cup size, so finding it with 300 shows that the setting has
  // arrived.
  await press(page, `+ ${he.hydration.addCup} 300`);
  expect(await sizeOfWeightTitle(page)).toBeGreaterThan(size);

  await page.reload();
  await press(page, `+ ${he.hydration.addCup} 300`);
  const me = inFront(page, page.getByRole('button', { name: he.a11y.openProfile }));
  await me.getByRole('figure', { name: 'נועה של הים' }).locator('img').waitFor();
  await me.click();
  await press(page, he.settings.title);
  await press(page, he.uxRefresh.settingsAppearanceTitle);
  await page.getByRole('tab', { name: he.settings.themeDark, selected: true }).waitFor();
});

test.each([
  {
    what: 'a larger text size',
    address: '/settings',
    section: he.uxRefresh.settingsAppearanceTitle,
    name: '150%',
    chosen: { pressed: true },
  },
  {
    what: 'another explanation',
    address: '/profile/goals',
    name: he.goals.fiber,
    chosen: { expanded: true },
  },
])('$what stays where it was pressed', async ({ address, section, name, chosen }) => {
  const page = await beginAs('נועה לוי');
  await page.goto(address);
  if (section) await press(page, section);
  const choice = page.getByRole('button', { name });
  // Scrolling comes before measuring, because the click would otherwise scroll by itself and
  // change the place.
  await choice.scrollIntoViewIfNeeded();
  const place = await choice.boundingBox();

  await choice.click();
  // The new state must be on the page before the second measurement, or the comparison would still
  // see the old layout.
  await page.getByRole('button', { name, ...chosen }).waitFor();

  expect((await choice.boundingBox())?.y).toBe(place?.y);
});

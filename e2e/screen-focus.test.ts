import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { inFront, openTab } from '../tools/browser/people';
import { beginAs } from './app';

type Role = Parameters<Page['getByRole']>[0];

/** Waits until the element has the focus, which a screen reader announces. */
const isAt = (page: Page, role: Role, name: string | RegExp) =>
  page.getByRole(role, { name, exact: true }).and(page.locator(':focus')).waitFor();

const pressByKey = (page: Page, name: string | RegExp) =>
  inFront(page, page.getByRole('button', { name, exact: true })).press('Enter');

test('moves the focus to the title of a new screen, and back to the pressed button on return', async () => {
  const page = await beginAs('נועה לוי');
  await isAt(page, 'heading', /נועה/);

  await pressByKey(page, he.a11y.openProfile);
  await isAt(page, 'heading', he.profile.title);
  await expect.poll(() => page.title()).toBe(he.profile.title);
  await pressByKey(page, he.settings.title);
  await isAt(page, 'heading', he.settings.title);
  await pressByKey(page, he.common.back);
  await isAt(page, 'button', he.settings.title);
  await pressByKey(page, he.common.back);
  await isAt(page, 'button', he.a11y.openProfile);

  await openTab(page, 'vitamins-tab');
  await isAt(page, 'heading', he.supplements.title);
  await pressByKey(page, he.supplements.add);
  await isAt(page, 'heading', he.supplements.add);

  await openTab(page, 'weight-tab');
  await page.reload();
  await expect.poll(() => page.title()).toBe(he.weightTracking.title);
  expect(await page.locator(':focus').count()).toBe(0);
});

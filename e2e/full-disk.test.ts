import { test } from 'vitest';
import { he } from '@/i18n/he';
import { inFront, press, sees } from '../tools/browser/people';
import { beginAs } from './app';

test('reports a failed entry on a full disk, and saves again once there is space', async () => {
  const page = await beginAs('נועה לוי');
  const session = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  const leaveSpace = (quotaSize?: number) =>
    session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize });
  async function weigh(kilograms: string) {
    await inFront(page, page.getByPlaceholder(he.weightTracking.inputPlaceholder)).fill(kilograms);
    await press(page, he.weightTracking.save);
  }

  await leaveSpace(1);
  await page.goto('/weight');
  // Background writes fail first and open this dialog.
  const told = page.getByRole('dialog', { name: he.startUp.diskFullTitle });
  await told.getByRole('button', { name: he.common.close }).click();
  await weigh('71.3');
  await sees(page, he.weightTracking.failed);

  await leaveSpace();
  await weigh('72.4');
  await sees(page, he.weightTracking.saved);
  await page.reload();
  await sees(page, /72\.4/);
});

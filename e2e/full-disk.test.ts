import { test } from 'vitest';
import { beginAs } from './app';
import { inFront, press, sees } from './people';

test('a full disk refuses an entry, and keeps those that are made once there is space', async () => {
  const page = await beginAs('נועה לוי');
  const session = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  const leaveSpace = (quotaSize?: number) =>
    session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize });
  async function weigh(kilograms: string) {
    await inFront(page, page.getByPlaceholder('לדוגמה 74.5')).fill(kilograms);
    await press(page, 'שמירת מדידה');
  }

  await leaveSpace(1);
  await page.goto('/weight');
  // The application writes by itself, and is the first to notice.
  const told = page.getByRole('dialog', { name: 'אין מקום פנוי במכשיר' });
  await told.getByRole('button', { name: 'סגירה' }).click();
  await weigh('71.3');
  await sees(page, /לא הצלחנו/);

  await leaveSpace();
  await weigh('72.4');
  await sees(page, 'המשקל נשמר');
  await page.reload();
  await sees(page, /72\.4/);
});

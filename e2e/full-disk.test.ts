import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'vitest';
import { keepProfile } from './browser';
import { inFront, introduce, press, sees, signInAs } from './people';
import { serve } from './server';

test('a full disk refuses an entry, and keeps those that are made once there is space', async () => {
  const [address, leave] = await serve();
  const folder = mkdtempSync(join(tmpdir(), 'ovra-disk-'));
  const phone = await keepProfile(folder);
  const page = await phone.newPage();
  const session = await phone.newCDPSession(page);
  const leaveSpace = (quotaSize?: number) =>
    session.send('Storage.overrideQuotaForOrigin', { origin: address, quotaSize });
  async function weigh(kilograms: string) {
    await inFront(page, page.getByPlaceholder('לדוגמה 74.5')).fill(kilograms);
    await press(page, 'שמירת מדידה');
  }

  await page.goto(address);
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await press(page, 'המשך לאפליקציה');
  await leaveSpace(1);
  await page.goto(`${address}/weight`);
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

  await phone.close();
  await leave();
  rmSync(folder, { recursive: true, force: true });
});

import { expect, test } from 'vitest';
import { beginAs } from './app';
import { press, sees } from './people';

test('a new person sets an alarm, sleeps, and finds in the morning how the night was', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => {
    window.pretendPhone?.clock.set(new Date('2027-01-03T22:40'));
    window.pretendPhone?.permissions.set('microphone', 'granted');
    window.pretendPhone?.permissions.set('notifications', 'granted');
    const inAnHour = Date.now() + 3_600_000;
    window.pretendPhone?.sound.hear(
      { like: 'breathing' },
      { like: 'snoring', at: inAnHour, minutes: 10 },
    );
  });

  await page.getByTestId('tab-sleep-tab').click();
  await page.getByRole('switch', { name: 'להעיר עד 07:00' }).click();
  await press(page, 'לילה טוב');
  await sees(page, 'מודד עכשיו');
  await sees(page, /להעיר עד .07:00/);
  await sees(page, 'מקליט עכשיו');

  // Whatever screen was left open, the button that ends the ringing is there.
  await page.getByTestId('tab-index').click();
  const slept = await page.evaluate(() => window.pretendPhone?.night.sleep({ hours: 10 }));
  expect(slept).toEqual({ wokenByAlarm: true });
  await page.waitForURL('**/sleep');
  await press(page, 'כיבוי השעון');
  await sees(page, 'זמן שינה משוער');
  expect(await page.evaluate(() => window.pretendPhone?.alarmSound.ringing())).toBeNull();

  await page.goto('/');
  await page.getByTestId('tab-sleep-tab').click();
  await sees(page, 'זמן שינה משוער');
  await press(page, 'הצגת ההקלטות והקולות');
  await press(page, /השמעת המקטע/);
  await sees(page, 'עצירה');
});

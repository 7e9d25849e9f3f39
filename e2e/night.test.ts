/*
 * Goes through a first night, from switching on the alarm to the report, and then loads the
 * application anew to see that the report and the recording are still there. The clock,
 * permissions and sounds are set up before the night starts.
 */
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { press, sees } from '../tools/browser/people';
import { beginAs } from './app';

test('wakes by the alarm after the first night, and shows its report and recording', async () => {
  const page = await beginAs('נועה לוי');
  await page.evaluate(() => {
    window.pretendPhone?.clock.set(new Date('2027-01-03T22:40'));
    window.pretendPhone?.permissions.set('microphone', 'granted');
    window.pretendPhone?.permissions.set('notifications', 'granted');
    // Read after the clock was set, so the snoring begins at 23:40 of the pretend evening.
    const inAnHour = Date.now() + 3_600_000;
    window.pretendPhone?.sound.hear(
      { like: 'breathing' },
      { like: 'snoring', at: inAnHour, minutes: 10 },
    );
  });

  await page.getByTestId('tab-sleep-tab').click();
  await page.getByRole('switch', { name: `${he.sleep.alarmAt} 07:00` }).click();
  await press(page, he.sleep.goodNight);
  await sees(page, he.sleep.tracking);
  await sees(page, new RegExp(`${he.sleep.alarmAt} .07:00`));
  await sees(page, he.sleep.recordingNow);

  // A ringing alarm opens the sleep screen, so that its stop button is visible.
  await page.getByTestId('tab-index').click();
  // Ten hours from 22:40 would last until 08:40, so the alarm at 07:00 has to cut the night short.
  const slept = await page.evaluate(() => window.pretendPhone?.night.sleep({ hours: 10 }));
  expect(slept).toEqual({ wokenByAlarm: true });
  await page.waitForURL('**/sleep');
  await press(page, he.sleep.alarmDismiss);
  await sees(page, he.sleep.reportSleepDuration);
  // Dismissing the alarm must silence it as well as show the report.
  expect(await page.evaluate(() => window.pretendPhone?.alarmSound.ringing())).toBeNull();

  await page.goto('/');
  await page.getByTestId('tab-sleep-tab').click();
  await sees(page, he.sleep.reportSleepDuration);
  await press(page, he.sleep.showSoundDetails);
  await press(page, new RegExp(he.sleep.recordingPlaySegment));
  await sees(page, he.sleep.recordingStop);
});

import { test } from 'vitest';
import { addDays, dateKeyOf } from '@/store/days';
import { liveIn } from '../tools/timing/lived-in-page';
import { openApp } from './app';
import {
  choosePicture,
  connectSteps,
  introduce,
  lookAt,
  openTab,
  press,
  sees,
  signInAs,
  sleepEightHours,
} from './people';

const today = dateKeyOf(new Date(), 'Asia/Jerusalem');
const yesterday = addDays(today, -1);

test('a whole day, from the night before it to the night after', async () => {
  const page = await openApp();
  await page.evaluate(() => {
    const phone = window.pretendPhone;
    phone?.steps.forget();
    phone?.sound.hear({ like: 'breathing' });
    phone?.permissions.set('camera', 'granted');
    phone?.permissions.set('microphone', 'granted');
  });
  await signInAs(page, 'נועה לוי');
  await introduce(page, 'נועה');
  await connectSteps(page);
  await lookAt(page, `${yesterday}T22:50`);
  await liveIn(page, 21, yesterday);
  await page.reload();

  await sleepEightHours(page);

  await lookAt(page, `${today}T08:05`);
  await openTab(page, 'weight-tab');
  await page.getByLabel('משקל בקילוגרמים').fill('71,3');
  await press(page, 'שמירת מדידה');
  await sees(page, 'המשקל נשמר');
  await openTab(page, 'vitamins-tab');
  await press(page, 'לקחתי, ויטמין D');
  await press(page, 'לקחתי, ויטמין B12');
  await sees(page, 'נלקחו 2');

  await lookAt(page, `${today}T12:40`);
  await openTab(page, 'journal');
  await page.getByTestId('journal-meal-shortcuts').getByText('צילום ארוחה').click();
  await choosePicture(page, 'צילום הארוחה', 'shakshuka');
  await press(page, 'אישור והמשך');
  await press(page, 'הבא');
  await press(page, 'אישור ושמירה');
  await press(page, 'סיום');
  await page.getByTestId('journal-calories-total').getByText('429').waitFor();
  await openTab(page, 'index');
  await press(page, '+ כוס 200');
  await sees(page, '200 מ״ל');

  await page.evaluate(() => window.pretendPhone?.steps.walk(8200));
  await lookAt(page, `${today}T17:10`);
  await openTab(page, 'workout');
  await press(page, 'המשך האימון');
  await press(page, 'המשך');
  await page.getByTestId('workout-complete-step').click();
  await sees(page, 'שלב 4 מתוך 4');
  await page.getByTestId('workout-complete-step').click();
  await press(page, 'סיום ואישור');
  await press(page, 'סיום');

  await lookAt(page, `${today}T21:40`);
  await openTab(page, 'index');
  await sees(page, '8,200');
  await press(page, 'סיכום היום');
  await openTab(page, 'friends');
  await sees(page, 'משפחה בתנועה');
  await openTab(page, 'insights');
  await sees(page, /^בממוצע .* צעדים/);
  await openTab(page, 'sleep-tab');
  await press(page, 'לילה טוב');
  await sees(page, 'מקליט עכשיו');
});

import { afterDays, TEN_YEARS } from '../timing/lived-in-page';
import { openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 7;
const WEEK = 7;

const tab = (name: string) => `[data-testid="tab-${name}"]`;

/** Pressed one after another on a page that was just opened, each until what matters of it is seen. */
const PRESSES = [
  { what: 'the workouts', pressed: tab('workout'), awaited: 'ממשיכים מאיפה שעצרת' },
  { what: 'the friends', pressed: tab('friends'), awaited: 'קלוריות שתועדו היום' },
  { what: 'the journal', pressed: tab('journal'), awaited: 'יוגורט עם גרנולה ובננה' },
  { what: 'steps', pressed: tab('steps-tab'), awaited: 'ממוצע ליום' },
  { what: 'the medicines', pressed: tab('vitamins-tab'), awaited: 'מגנזיום' },
  { what: 'the cigarettes', pressed: tab('smoking-tab'), awaited: 'ימים בלי עישון' },
  { what: 'the report of last night', pressed: tab('sleep-tab'), awaited: 'הלילה שלך' },
  { what: 'insights', pressed: tab('insights'), awaited: 'מתוך 7 לילות' },
  {
    what: 'a month of insights',
    pressed: '[role="tab"][aria-label="חודש"]',
    awaited: 'מתוך 30 לילות',
  },
  { what: 'the weight', pressed: tab('weight-tab'), awaited: 'מגמת המשקל' },
  { what: 'the screen time', pressed: tab('screen-time-tab'), awaited: 'סך הכול בתקופה' },
  { what: 'the blood tests', pressed: tab('labs-tab'), awaited: 'העלאת בדיקה' },
];

const pressAll = (days: number) =>
  afterDays(days, async (context, address) => {
    const taken = PRESSES.map((): number[] => []);
    for (let round = 0; round < ROUNDS; round += 1) {
      const { page } = await openUntilSeen(context, address, 'נועה');
      await page.evaluate(() => window.pretendPhone?.permissions.set('usage-access', 'granted'));
      await page.waitForLoadState('networkidle');
      for (const [index, { pressed, awaited }] of PRESSES.entries()) {
        taken[index]?.push(await pressUntilSeen(page, page.locator(pressed), awaited));
      }
      await page.close();
    }
    return taken.map(median);
  });

/** Nobody should wait longer for having written more. */
export async function bench(): Promise<Row[]> {
  const after = await pressAll(TEN_YEARS);
  const before = await pressAll(WEEK);
  return PRESSES.map(({ what }, index) => ({
    what: `opening ${what} after ten years`,
    ms: after[index] ?? 0,
    floor: 'the same after a week',
    floorMs: before[index] ?? 0,
  }));
}

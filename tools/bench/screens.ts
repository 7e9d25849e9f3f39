import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { afterDays, TEN_YEARS } from '../timing/used-browsers';
import { openUntilSeen, pressUntilSeen } from '../timing/watched-page';
import { median, type Row } from './row';

const ROUNDS = 7;
const WEEK = 7;

const tab = (name: string) => `[data-testid="tab-${name}"]`;

/** Pressed in this order after a start, each timed until its text is drawn. */
const PRESSES = [
  { what: 'the workouts', pressed: tab('workout'), awaited: he.workoutJourney.continueTitle },
  { what: 'the friends', pressed: tab('friends'), awaited: he.groups.recordedCalories },
  { what: 'the journal', pressed: tab('journal'), awaited: he.uiJournal.caloriesToday },
  { what: 'steps', pressed: tab('steps-tab'), awaited: he.stepsDashboard.average },
  { what: 'the medicines', pressed: tab('vitamins-tab'), awaited: 'מגנזיום' },
  { what: 'the cigarettes', pressed: tab('smoking-tab'), awaited: he.smoking.freeDaysTitle },
  {
    what: 'the report of last night',
    pressed: tab('sleep-tab'),
    awaited: he.sleep.reportYourNight,
  },
  {
    what: 'insights',
    pressed: tab('insights'),
    awaited: `${he.common.of} ${counted(7, 'nights')}`,
  },
  {
    what: 'a month of insights',
    pressed: `[role="tab"][aria-label="${he.common.month}"]`,
    awaited: `${he.common.of} ${counted(30, 'nights')}`,
  },
  { what: 'the weight', pressed: tab('weight-tab'), awaited: he.weightTracking.chartTitle },
  { what: 'the screen time', pressed: tab('screen-time-tab'), awaited: he.screenTime.totalPeriod },
  { what: 'the blood tests', pressed: tab('labs-tab'), awaited: he.labs.upload },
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

/** Times opening each section with ten years of data against one week. */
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

import { EXERCISES, getExercise } from '@/catalogue';
import type { AnalyteId } from './analytes';
import { type DateKey, dateKeyOf, weekDays } from './days';

/** Sample data of the demo account, which is shown before signing in. */

export const DEMO_OWNER_ID = 'demo-user';
export const DEMO_GROUP_ID = 'demo-group';

export const DEMO_GROUP_GOAL = { unitKey: 'workouts', target: 24, achieved: 18 };

export const groupGoal = () => DEMO_GROUP_GOAL;

const TODAY_WORKOUT = getExercise('taichi-open-close') ?? EXERCISES[0];
export const DEMO_TODAY_WORKOUT_ID = TODAY_WORKOUT?.id ?? '';

export type DemoMember = {
  userId: string;
  displayName: string;
  /** Sunday first; null is a day without a score. */
  weekScores: readonly (number | null)[];
  /** Days of the week, 0 for Sunday. */
  restDays: readonly number[];
  persistence: number;
};

const DEMO_OWNER_NAME = 'אבנר';

export const DEMO_MEMBERS: readonly DemoMember[] = [
  {
    userId: 'demo-rivka',
    displayName: 'רבקה',
    weekScores: [100, 92, 88, null, 95, 90, 84],
    restDays: [3],
    persistence: 6,
  },
  {
    userId: DEMO_OWNER_ID,
    displayName: DEMO_OWNER_NAME,
    weekScores: [87.5, 80, 100, 62, null, 75, 90],
    restDays: [],
    persistence: 5,
  },
  {
    userId: 'demo-shaul',
    displayName: 'שאול',
    weekScores: [70, 65, 0, 80, 72, null, 68],
    restDays: [5],
    persistence: 4,
  },
  {
    userId: 'demo-tsila',
    displayName: 'צילה',
    weekScores: [95, 90, 92, 88, 91, 94, 89],
    restDays: [],
    persistence: 7,
  },
  {
    userId: 'demo-gideon',
    displayName: 'גדעון',
    weekScores: [60, null, null, 55, null, null, 70],
    restDays: [2],
    persistence: 2,
  },
  {
    userId: 'demo-nurit',
    displayName: 'נורית',
    weekScores: [82, 78, 85, 80, 0, 88, 83],
    restDays: [],
    persistence: 6,
  },
  {
    userId: 'demo-baruch',
    displayName: 'ברוך',
    weekScores: [75, 72, 70, null, 78, 74, 76],
    restDays: [3],
    persistence: 6,
  },
  {
    userId: 'demo-hadas',
    displayName: 'הדס',
    weekScores: [88, null, null, null, null, null, null],
    restDays: [],
    persistence: 1,
  },
];

export const DEMO_PROFILE = {
  displayName: DEMO_OWNER_NAME,
  ageYears: 58,
  physiologicalSex: 'male',
  heightCm: 176,
  weightKg: 82,
  weightMeasuredAt: '2026-09-06',
  activityLevel: 'low',
  trainingPattern: 'gentle',
  goal: 'habits',
  equipment: ['stableChair', 'resistanceBand'],
  stepsTarget: 8000,
  manualGoals: { energyKcal: 2100, proteinG: 90, beveragesMl: 2000 },
};

/** Not used by a screen yet. */
export const DEMO_CHALLENGE = {
  title: 'אתגר השבוע: 24 אימונים לכל הקבוצה',
  body: 'כל אימון שמישהו מסיים מקדם את כולנו. אין כאן תחרות בין אנשים.',
};

export const DEMO_FEED = [
  {
    id: 'feed-1',
    actorId: 'demo-rivka',
    kind: 'workout',
    title: 'סיימה טאי צ׳י בכיסא',
    body: '10 דקות, בוקר רגוע',
    hoursAgo: 2,
    kudosCount: 3,
  },
  {
    id: 'feed-2',
    actorId: 'demo-tsila',
    kind: 'achievement',
    title: 'שבוע שלם של התמדה',
    body: '7 ימים ברצף',
    hoursAgo: 5,
    kudosCount: 5,
  },
  {
    id: 'feed-3',
    actorId: 'demo-shaul',
    kind: 'meal',
    title: 'שיתף ארוחת צהריים',
    body: 'בחר לשתף תמונה בלי נתוני תזונה',
    hoursAgo: 7,
    kudosCount: 2,
  },
  {
    id: 'feed-4',
    actorId: 'demo-nurit',
    kind: 'challenge',
    title: 'אתגר השבוע יצא לדרך',
    body: '24 אימונים לכל הקבוצה',
    hoursAgo: 26,
    kudosCount: 4,
  },
];

export const DEMO_MEALS_TODAY = [
  {
    slot: 'breakfast',
    title: 'יוגורט עם גרנולה ופירות יער',
    kcal: 380,
    proteinG: 18,
    carbsG: 48,
    fatG: 12,
    fiberG: 6,
    hour: 8,
  },
  {
    slot: 'lunch',
    title: 'קערת סלמון עם אורז וירקות',
    kcal: 520,
    proteinG: 32,
    carbsG: 43,
    fatG: 18,
    fiberG: 7,
    hour: 13,
  },
  {
    slot: 'snack',
    title: 'תפוח ושקדים',
    kcal: 210,
    proteinG: 5,
    carbsG: 24,
    fatG: 11,
    fiberG: 5,
    hour: 16,
  },
] as const;

export const DEMO_BEVERAGES_TODAY = [
  { hour: 7, volumeMl: 200, beverageType: 'water', linkedMealItemId: null },
  { hour: 8, volumeMl: 150, beverageType: 'coffee', linkedMealItemId: 'demo-coffee-1' },
  { hour: 10, volumeMl: 200, beverageType: 'water', linkedMealItemId: null },
  { hour: 13, volumeMl: 500, beverageType: 'water', linkedMealItemId: null },
  { hour: 16, volumeMl: 200, beverageType: 'water', linkedMealItemId: null },
] as const;

export const DEMO_SUPPLEMENTS = [
  {
    id: 'demo-supp-1',
    name: 'ויטמין D',
    timingKey: 'morning',
    instruction: 'לפי הוראת רופא המשפחה',
    reminderTime: '08:30',
  },
  {
    id: 'demo-supp-2',
    name: 'מגנזיום',
    timingKey: 'evening',
    instruction: 'בערב, אחרי ארוחה',
    reminderTime: '21:00',
  },
];

export const DEMO_LAB_NAME = 'מעבדת הדגמה';

const labResult = (
  analyteId: AnalyteId,
  sampledAt: DateKey,
  value: number,
  unit: string,
  referenceLow: number | null,
  referenceHigh: number,
) => ({ analyteId, sampledAt, value, unit, referenceLow, referenceHigh, labName: DEMO_LAB_NAME });

export const DEMO_LAB_HISTORY = [
  labResult('glucose', '2026-05-15', 95, 'mg/dL', 70, 100),
  labResult('glucose', '2026-08-12', 104, 'mg/dL', 70, 100),
  labResult('hba1c', '2026-05-15', 5.4, '%', null, 5.7),
  labResult('hba1c', '2026-08-12', 5.7, '%', null, 5.7),
  labResult('ferritin', '2026-05-15', 42, 'ng/mL', 30, 400),
  labResult('vitaminD25oh', '2026-08-12', 24.8, 'ng/mL', 30, 100),
];

const NIGHTS: readonly { minutes: number | null; feel: string | null }[] = [
  { minutes: 430, feel: 'good' },
  { minutes: 395, feel: 'ok' },
  { minutes: 455, feel: 'good' },
  { minutes: null, feel: null },
  { minutes: 410, feel: 'ok' },
  { minutes: 370, feel: 'bad' },
  { minutes: 465, feel: 'good' },
];

/** The nights of the day's week, Sunday first. */
export function demoSleepWeek(day: DateKey) {
  return weekDays(day).map((date, index) => ({
    date,
    minutes: null,
    feel: null,
    ...NIGHTS[index],
  }));
}

export function demoTodayKey(timeZone: string, now = new Date()): DateKey {
  return dateKeyOf(now, timeZone);
}

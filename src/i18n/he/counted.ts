import { common } from './common';
import { foodLibrary } from './food-library';
import { friends } from './friends';
import { labs } from './labs';
import { meal } from './meal';
import { sleep } from './sleep';
import { smoking } from './smoking';
import { stepsDashboard } from './steps-dashboard';
import { uiJournal } from './ui-journal';
import { workout } from './workout';

/**
 * What the application counts. The sentences of the other files speak of many ("{days} ימים");
 * these are the words for one of them.
 */
export const nouns = {
  steps: { one: 'צעד אחד', many: common.steps },
  seconds: { one: 'שנייה אחת', many: sleep.secondsUnit },
  minutes: { one: 'דקה אחת', many: common.minutes },
  hours: { one: 'שעה אחת', many: sleep.trendUnit },
  days: { one: 'יום אחד', many: stepsDashboard.daysUnit },
  nights: { one: 'לילה אחד', many: 'לילות' },
  products: { one: 'מוצר אחד', many: foodLibrary.productsCount },
  meals: { one: 'ארוחה אחת', many: 'ארוחות' },
  ingredients: { one: 'מרכיב אחד', many: meal.ingredientsCount },
  cigarettes: { one: smoking.todayUnitOne, many: smoking.todayUnit },
  workouts: { one: 'אימון אחד', many: 'אימונים' },
  repetitions: { one: 'חזרה אחת', many: workout.repsUnit },
  stages: { one: 'שלב אחד', many: workout.stepsCount },
  awakenings: { one: 'יקיצה אחת', many: 'יקיצות' },
  friends: { one: 'חבר אחד', many: friends.memberCount },
  markers: { one: 'מדד אחד', many: labs.markers },
  labPoints: { one: 'נקודת מדידה אחת', many: uiJournal.measurements },
  measurements: { one: 'מדידה אחת', many: 'מדידות' },
} satisfies Record<string, { one: string; many: string }>;

/** Where more than the noun goes with the number. "#" is the number. */
const sentences = {
  '# ימים שנרשמו': 'יום אחד שנרשם',
  '# ארוחות שנרשמו': 'ארוחה אחת שנרשמה',
  'עברו # דקות': 'עברה דקה אחת',
  'עוברות # דקות': 'עוברת דקה אחת',
  'פוענחו # דקות': 'פוענחה דקה אחת',
  '# דקות נמדדו': 'דקה אחת נמדדה',
  '# דקות לא נמדדו': 'דקה אחת לא נמדדה',
  '# דקות במחזור הזה לא נמדדו': 'דקה אחת במחזור הזה לא נמדדה',
  '# דקות שקטות': 'דקה שקטה אחת',
  '# שעות שינה משוערות': 'שעת שינה משוערת אחת',
  '# יקיצות משוערות': 'יקיצה משוערת אחת',
  '# יקיצות שזוהו': 'יקיצה אחת שזוהתה',
  'נשמרו # אירועי קול': 'נשמר אירוע קול אחד',
  'יתאמנו # שלבים': 'יתאמן שלב אחד',
  'רישום ב-# מתוך {total} ימים': 'רישום ביום אחד מתוך {total} ימים',
  '# מתוך {total} ימים עם מדידה הגיעו ליעד': 'יום אחד מתוך {total} ימים עם מדידה הגיע ליעד',
};

/** How sentences for many speak of one, the longer ones first. */
export const ones: readonly (readonly [many: string, one: string])[] = [
  ...Object.entries(sentences),
  ...Object.values(nouns).map(({ many, one }) => [`# ${many}`, one] as const),
];
